#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

ActionOutcome MonthlySubscriptionClaimDailyRewardAction::Execute(PlayerModel& player, bool commit) const {
    MonthlySubscriptionData& subscription = player.MonthlySubscription();
    if (!subscription.IsDayIndexUnlocked(dayIndex, player.Now()))
        return ActionResult::MonthlySubscriptionInvalidDayIndex;
    if (subscription.IsDayClaimed(dayIndex)) return ActionResult::MonthlySubscriptionRewardAlreadyClaimed;
    if (!commit) return ActionResult::Success;

    // This is read here because the last claim may reset `activeConfig`.
    const MonthlySubscriptionConfig& config = *subscription.activeConfig;
    GrantRecorder grants;
    const RewardSource source = MonthlySubscriptionRewardSource(dayIndex);
    ConsumeAll(config.dailyReward, player, source, grants);
    subscription.MarkDayClaimed(dayIndex, player.Now());
    player.Publish(NotificationsUpdatedMessage{});
    player.Publish(MonthlySubscriptionDayClaimedMessage{config.monthlySubscriptionId, dayIndex, config.durationDays,
                                                        grants.rewards});
    return ActionResult::Success;
}

ActionOutcome MonthlySubscriptionSetNotificationsDataAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    player.MonthlySubscription().notificationsData->isShopSectionVisited = true;
    player.Publish(NotificationsUpdatedMessage{});
    return ActionResult::Success;
}

ActionOutcome MonthlySubscriptionActivateCheatAction::Execute(PlayerModel& player, bool commit) const {
    MonthlySubscriptionData& subscription = player.MonthlySubscription();
    const MonthlySubscriptionConfig* config = MonthlySubscriptionData::GetApplicableConfig(player);
    if (!config || config->monthlySubscriptionId != configId || !subscription.CanActivate(player.Now()))
        return ActionResult::InvalidEventState;
    if (!commit) return ActionResult::Success;

    GrantRecorder noRecorder = GrantRecorder::None();
    subscription.ActivateAndGrantInstantReward(*config, player, CheatRewardSource, noRecorder, false);
    player.Publish(NotificationsUpdatedMessage{});
    return ActionResult::Success;
}

void MonthlySubscriptionClaimDailyRewardAction::Describe(Record<MonthlySubscriptionClaimDailyRewardAction>& record) {
    record.Code(192);
    record.Member(1, "_dayIndex", &MonthlySubscriptionClaimDailyRewardAction::dayIndex);
}

void MonthlySubscriptionSetNotificationsDataAction::Describe(
    Record<MonthlySubscriptionSetNotificationsDataAction>& record) {
    record.Code(193);
}

void MonthlySubscriptionActivateCheatAction::Describe(Record<MonthlySubscriptionActivateCheatAction>& record) {
    record.Code(194);
    record.Member(1, "_configId", &MonthlySubscriptionActivateCheatAction::configId);
}

} // namespace vettle
