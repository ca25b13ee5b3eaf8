#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/Periods.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

std::optional<EpochTime> MonthlySubscriptionData::GetExpirationTime() const {
    if (!activeConfig) return {};
    return activationTime + activeConfig->rewardInterval * activeConfig->durationDays;
}

bool MonthlySubscriptionData::IsFullyClaimed() const {
    return activeConfig && claimedDayIndices.Size() >= activeConfig->durationDays;
}

int MonthlySubscriptionData::GetUnlockedDayIndex(EpochTime now) const {
    return std::min(activeConfig->durationDays - 1, CountPeriods(now - activationTime, activeConfig->rewardInterval));
}

bool MonthlySubscriptionData::IsDayIndexUnlocked(int dayIndex, EpochTime now) const {
    return dayIndex >= 0 && activeConfig && dayIndex <= GetUnlockedDayIndex(now);
}

bool MonthlySubscriptionData::HasUnclaimedDailyReward(EpochTime now) const {
    if (!activeConfig) return false;
    for (int day = GetUnlockedDayIndex(now); day >= 0; --day)
        if (!claimedDayIndices.Contains(day)) return true;
    return false;
}

std::vector<EpochTime> MonthlySubscriptionData::GetUpcomingDailyRewardUnlockTimes(EpochTime now) const {
    std::vector<EpochTime> times;
    if (!activeConfig) return times;
    for (int day = GetUnlockedDayIndex(now) + 1; day < activeConfig->durationDays; ++day)
        times.push_back(activationTime + activeConfig->rewardInterval * day);
    return times;
}

const MonthlySubscriptionConfig* MonthlySubscriptionData::GetApplicableConfig(const PlayerModel& player) {
    for (const MonthlySubscriptionConfig& config : player.Config().monthlySubscriptionConfigs)
        if (config.MatchesPlayerSegments(player)) return &config;
    return nullptr;
}

const MonthlySubscriptionConfig* MonthlySubscriptionData::GetCurrentConfig(const PlayerModel& player) const {
    return CanActivate(player.Now()) ? GetApplicableConfig(player) : activeConfig.Get();
}

void MonthlySubscriptionData::Reset() {
    activeConfig = nullptr;
    claimedDayIndices = Empty;
}

void MonthlySubscriptionData::MarkDayClaimed(int dayIndex, EpochTime now) {
    claimedDayIndices.Add(dayIndex);
    if (CanActivate(now)) Reset();
}

void MonthlySubscriptionData::ActivateAndGrantInstantReward(const MonthlySubscriptionConfig& config,
                                                            PlayerModel& player, const RewardSource& source,
                                                            GrantRecorder& grants, bool canReactivate) {
    if (canReactivate) Reset();
    if (!CanActivate(player.Now()))
        return player.Log().Warning("[MonthlySubscription] Activation of config {0} ignored: a subscription is already "
                                    "active",
                                    config.monthlySubscriptionId);
    activeConfig = &config;
    activationTime = player.Now();
    claimedDayIndices = Empty;
    isIdleIncomeBoostPending = true;

    GrantRecorder instant;
    ConsumeAll(config.instantReward, player, source, instant);
    grants.RecordAll(instant);
    player.Publish(MonthlySubscriptionActivatedMessage{config.monthlySubscriptionId, instant.rewards,
                                                       source.kind == RewardSource::Kind::Mail});
}

int MonthlySubscriptionData::ConsumeIdleIncomeTickMultiplier(EpochTime now) {
    const int multiplier = isIdleIncomeBoostPending ? kIdleIncomeMultiplier : 1;
    if (!activeConfig || IsExpired(now)) isIdleIncomeBoostPending = false;
    return multiplier;
}

void MonthlySubscriptionNotificationsData::Describe(Record<MonthlySubscriptionNotificationsData>& record) {
    record.Member(1, "IsShopSectionVisited", &MonthlySubscriptionNotificationsData::isShopSectionVisited);
}

void MonthlySubscriptionData::Describe(Record<MonthlySubscriptionData>& record) {
    record.Member(1, "ActiveConfig", &MonthlySubscriptionData::activeConfig).NullOnFailure();
    record.Member(2, "ActivationTime", &MonthlySubscriptionData::activationTime);
    record.Member(3, "ClaimedDayIndices", &MonthlySubscriptionData::claimedDayIndices);
    record.Member(4, "NotificationsData", &MonthlySubscriptionData::notificationsData);
    record.Member(5, "_isIdleIncomeBoostPending", &MonthlySubscriptionData::isIdleIncomeBoostPending);
}

} // namespace vettle
