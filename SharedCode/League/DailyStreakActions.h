#pragma once

#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct ClaimTournamentDailyStreakRewardsAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimTournamentDailyStreakRewardsAction>& record);
};

// Records that the screen has shown the start of a new day of the streak.
struct PlayerStartTournamentDailyStreakProgression final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerStartTournamentDailyStreakProgression>& record);
};

struct AddTournamentDailyStreakPointsCheatAction final : CheatAction {
    int pointsCount = 0;

    AddTournamentDailyStreakPointsCheatAction() = default;
    explicit AddTournamentDailyStreakPointsCheatAction(int pointsCount) : pointsCount(pointsCount) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AddTournamentDailyStreakPointsCheatAction>& record);
};

struct ResetTournamentDailyStreakCheatAction final : CheatAction {
    bool previousRewardAvailable = false;

    ResetTournamentDailyStreakCheatAction() = default;
    explicit ResetTournamentDailyStreakCheatAction(bool keepsReward) : previousRewardAvailable(keepsReward) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ResetTournamentDailyStreakCheatAction>& record);
};

} // namespace vettle
