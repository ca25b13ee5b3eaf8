#pragma once

#include "Platform/Model/PurchaseContent.h"
#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct PlayerModel;

struct GrowthFundPurchasedMessage {
    GrowthFundId fundId;
    bool showPurchaseCompleted = false;
};

// Buying a fund grants no rewards. It makes the milestones claimable.
struct GrowthFundPurchaseContent final : BackendPurchaseContent {
    GrowthFundId fundId;
    GrowthFundMilestonesId milestonesId; // the fund's milestones at the time of the purchase

    GrowthFundPurchaseContent() = default;
    GrowthFundPurchaseContent(GrowthFundId fund, GrowthFundMilestonesId milestones)
        : fundId(std::move(fund)), milestonesId(std::move(milestones)) {}

    List<Poly<PlayerRewardRoot>> PurchaseRewards() const override { return Empty; }
    bool IsUseful(const PlayerModelBase& player) const override;
    void OnPurchased(PlayerModelBase& player) const override;
    void ApplyPurchase(PlayerModel& player, bool showPurchaseCompleted) const;
    static void Describe(Record<GrowthFundPurchaseContent>& record);
};

} // namespace vettle
