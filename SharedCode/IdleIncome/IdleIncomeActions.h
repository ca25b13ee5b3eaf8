#pragma once

#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct IdleIncomeClaimedRewardsMessage {
    List<Poly<PlayerReward>> rewards;
};

struct IdleIncomeMaximumPassiveRewardMessage {
    List<Poly<PlayerReward>> rewards;
};

struct IdleIncomeClaimRewardAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<IdleIncomeClaimRewardAction>& record);
};

// Grants the income of a whole limit at once. The player can do this a few times a day.
struct IdleIncomeDropMaximumPassiveIncomePurchasesAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<IdleIncomeDropMaximumPassiveIncomePurchasesAction>& record);
};

struct IdleIncomeDropMaximumPassiveIncomeFreeAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<IdleIncomeDropMaximumPassiveIncomeFreeAction>& record);
};

struct IdleIncomeSetLastShownLevelAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<IdleIncomeSetLastShownLevelAction>& record);
};

struct ClaimIdleIncomeUnlockRewardAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimIdleIncomeUnlockRewardAction>& record);
};

} // namespace vettle
