#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct TournamentLeagueDailyStreakInfo;
struct TournamentLeagueDailyStreakRewards;

struct TournamentDailyStreakUpdatedMessage {};

// Points of a league's battles earn a reward each day.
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
    EpochTime CalculateEndingSoonTime() const; // from then on the player is told to hurry
    void ResetStreak(EpochTime now);           // a reward that was earned but not claimed stays open
    void StartProgression(EpochTime now) { progressionStartTime = now; }
    void CollectPoints(int points);
    void HandleRewardClaimed();                                     // the older one first
    void KeepRewardOfLastSeason(const TournamentDailyStreak& last); // with what it promised
    bool IsOfLastSeason() const; // the reward that can be claimed; nothing of this season has begun yet

    static void Describe(Record<TournamentDailyStreak>& record);
};

} // namespace vettle
