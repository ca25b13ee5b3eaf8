#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct PlayerReward;

struct MonthlySubscriptionDayClaimedMessage {
    MonthlySubscriptionId configId;
    int claimedDayIndex = 0;
    int durationDays = 0;
    List<Poly<PlayerReward>> dailyRewards;
};

// The player may claim the days in any order, each one once.
struct MonthlySubscriptionClaimDailyRewardAction final : PlayerAction {
    int dayIndex = 0;

    MonthlySubscriptionClaimDailyRewardAction() = default;
    explicit MonthlySubscriptionClaimDailyRewardAction(int dayIndex) : dayIndex(dayIndex) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<MonthlySubscriptionClaimDailyRewardAction>& record);
};

// Records that the player has seen the subscription in the shop.
struct MonthlySubscriptionSetNotificationsDataAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<MonthlySubscriptionSetNotificationsDataAction>& record);
};

struct MonthlySubscriptionActivateCheatAction final : CheatAction {
    MonthlySubscriptionId configId;

    MonthlySubscriptionActivateCheatAction() = default;
    explicit MonthlySubscriptionActivateCheatAction(MonthlySubscriptionId config) : configId(std::move(config)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<MonthlySubscriptionActivateCheatAction>& record);
};

} // namespace vettle
