#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct TournamentLeagueDailyStreakInfo;
struct TournamentLeagueDailyStreakRewards;

struct TournamentDailyStreakUpdatedMessage {};

struct TournamentDailyStreak {
    Owned<TournamentLeagueDailyStreakInfo> info;
    Owned<TournamentLeagueDailyStreakRewards> rewardsData;
    int collectedPoints = 0;
    bool isCurrentRewardAvailable = false;
    bool isPreviousRewardAvailable = false;
    EpochTime lastResetTime;
    EpochTime progressionStartTime;

    EpochTime CalculateNextResetTime() const;
    void ResetStreak(EpochTime now); // a reward that was earned but not claimed stays open

    static void Describe(Record<TournamentDailyStreak>& record);
};

} // namespace vettle
