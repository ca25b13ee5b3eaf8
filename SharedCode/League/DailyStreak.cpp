#include "SharedCode/League/DailyStreak.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/Interval.h"
#include "SharedCode/League/LeagueConfigs.h"

namespace vettle {

EpochTime TournamentDailyStreak::CalculateNextResetTime() const {
    return EndOfInterval(lastResetTime, info->resetInterval);
}

EpochTime TournamentDailyStreak::CalculateEndingSoonTime() const {
    const std::int64_t warningMilliseconds = info->resetInterval.milliseconds * info->endingSoonTimePercent.raw >> 16;
    return CalculateNextResetTime() - ModelDuration(warningMilliseconds);
}

bool TournamentDailyStreak::IsClaimAvailable() const {
    return !IsEverythingClaimed() && collectedPoints == info->pointsToReward;
}

bool TournamentDailyStreak::CanStartProgression() const {
    return !IsClaimAvailable() && collectedPoints == 0 && lastResetTime > progressionStartTime;
}

void TournamentDailyStreak::CollectPoints(int points) {
    if (IsEverythingClaimed()) return;
    const std::int64_t sum = std::int64_t{collectedPoints} + points;
    collectedPoints = static_cast<int>(std::clamp<std::int64_t>(sum, 0, info->pointsToReward));
}

void TournamentDailyStreak::HandleRewardClaimed() {
    collectedPoints = 0;
    if (!std::exchange(isPreviousRewardAvailable, false)) isCurrentRewardAvailable = false;
}

bool TournamentDailyStreak::IsRewardOfLastSeason() const {
    return isPreviousRewardAvailable && progressionStartTime == EpochTime();
}

void TournamentDailyStreak::KeepRewardOfLastSeason(const TournamentDailyStreak& last) {
    rewardsData = last.rewardsData;
    isPreviousRewardAvailable = true;
    collectedPoints = info->pointsToReward;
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
