#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct PlayerReward;

struct GrowthFundMilestonesClaimedMessage {
    GrowthFundId fundId;
    List<int> milestoneIndexes;
    int previouslyClaimedCount = 0;
    List<Poly<PlayerReward>> grantedRewards;
    bool isCompleted = false;
    bool isPurchaseAutoClaim = false;
};

struct ClaimGrowthFundMilestonesAction final : PlayerAction {
    GrowthFundId fundId;
    List<int> milestoneIndexes; // claimed in this order
    bool isPurchaseAutoClaim = false;

    ClaimGrowthFundMilestonesAction() = default;
    ClaimGrowthFundMilestonesAction(GrowthFundId fund, List<int> milestones, bool isPurchaseAutoClaim)
        : fundId(std::move(fund)), milestoneIndexes(std::move(milestones)), isPurchaseAutoClaim(isPurchaseAutoClaim) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimGrowthFundMilestonesAction>& record);
};

struct SetGrowthFundTabVisitedAction final : PlayerAction {
    GrowthFundId fundId;

    SetGrowthFundTabVisitedAction() = default;
    explicit SetGrowthFundTabVisitedAction(GrowthFundId fund) : fundId(std::move(fund)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetGrowthFundTabVisitedAction>& record);
};

struct GrowthFundPurchaseCheatAction final : CheatAction {
    GrowthFundId fundId;
    bool showPurchaseCompleted = false;

    GrowthFundPurchaseCheatAction() = default;
    GrowthFundPurchaseCheatAction(GrowthFundId fund, bool show)
        : fundId(std::move(fund)), showPurchaseCompleted(show) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<GrowthFundPurchaseCheatAction>& record);
};

} // namespace vettle
