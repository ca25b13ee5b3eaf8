#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct TournamentLeagueDailyStreakInfo;
struct TournamentLeagueDailyStreakRewards;

struct TournamentDailyStreakUpdatedMessage {};

// A daily reward of the league. The player earns it with points from league battles.
struct TournamentDailyStreak {
    Owned<TournamentLeagueDailyStreakInfo> info;
    Owned<TournamentLeagueDailyStreakRewards> rewardsData;
    int collectedPoints = 0;
    bool isCurrentRewardAvailable = false;
    bool isPreviousRewardAvailable = false;
    EpochTime lastResetTime;
    EpochTime progressionStartTime;

    bool IsClaimAvailable() const;
    bool IsEverythingClaimed() const { return !isCurrentRewardAvailable && !isPreviousRewardAvailable; }
    bool IsCompleted() const { return IsClaimAvailable() || IsEverythingClaimed(); }
    bool CanStartProgression() const;

    EpochTime CalculateNextResetTime() const;
    EpochTime CalculateEndingSoonTime() const; // screens show a warning from then on
    void ResetStreak(EpochTime now);           // starts a new day; a reward that was earned before can still be claimed
    void StartProgression(EpochTime now) { progressionStartTime = now; }
    void CollectPoints(int points);
    // Closes the reward of the previous day if it is open, otherwise today's.
    void HandleRewardClaimed();
    void KeepRewardOfLastSeason(const TournamentDailyStreak& last); // the player can still claim it
    bool IsRewardOfLastSeason() const; // true while the reward to claim is one that was kept from last season

    static void Describe(Record<TournamentDailyStreak>& record);
};

} // namespace vettle
