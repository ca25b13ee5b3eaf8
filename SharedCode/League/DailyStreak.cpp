#include "SharedCode/League/DailyStreak.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/Interval.h"
#include "SharedCode/League/LeagueConfigs.h"

namespace vettle {

EpochTime TournamentDailyStreak::CalculateNextResetTime() const {
    return EndOfInterval(lastResetTime, info->resetInterval);
}

void TournamentDailyStreak::ResetStreak(EpochTime now) {
    lastResetTime = now;
    isCurrentRewardAvailable = true;
    isPreviousRewardAvailable = collectedPoints == info->pointsToReward;
    if (!isPreviousRewardAvailable) collectedPoints = 0;
}

void TournamentDailyStreak::Describe(Record<TournamentDailyStreak>& record) {
    record.Member(1, "Info", &TournamentDailyStreak::info);
    record.Member(2, "RewardsData", &TournamentDailyStreak::rewardsData);
    record.Member(3, "CollectedPoints", &TournamentDailyStreak::collectedPoints);
    record.Member(4, "IsCurrentRewardAvailable", &TournamentDailyStreak::isCurrentRewardAvailable);
    record.Member(5, "IsPreviousRewardAvailable", &TournamentDailyStreak::isPreviousRewardAvailable);
    record.Member(6, "LastResetTime", &TournamentDailyStreak::lastResetTime);
    record.Member(7, "ProgressionStartTime", &TournamentDailyStreak::progressionStartTime);
}

} // namespace vettle
