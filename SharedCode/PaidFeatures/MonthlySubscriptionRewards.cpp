#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

bool MonthlySubscriptionActivationReward::IsUseful(const PlayerModel& player) const {
    return player.Config().monthlySubscriptionConfigs.ContainsKey(configId) &&
           (canReactivate || player.MonthlySubscription().CanActivate(player.Now()));
}

void MonthlySubscriptionActivationReward::ConsumeCore(PlayerModel& player, const RewardSource& source,
                                                      GrantRecorder& grants) const {
    const MonthlySubscriptionConfig* config = player.Config().monthlySubscriptionConfigs.Find(configId);
    if (!config)
        return player.Log().Error("[MonthlySubscription] Failed to resolve config {0} for activation reward", configId);
    player.MonthlySubscription().ActivateAndGrantInstantReward(*config, player, source, grants, canReactivate);
    player.Publish(NotificationsUpdatedMessage{});
}

void MonthlySubscriptionActivationReward::Describe(Record<MonthlySubscriptionActivationReward>& record) {
    record.Code(36);
    record.Member(1, "ConfigId", &MonthlySubscriptionActivationReward::configId);
    record.Member(2, "CanReactivate", &MonthlySubscriptionActivationReward::canReactivate);
}

void MonthlySubscriptionPurchaseContent::Describe(Record<MonthlySubscriptionPurchaseContent>& record) {
    record.Code(1002);
    record.Member(2, "Rewards", &MonthlySubscriptionPurchaseContent::rewards);
}

} // namespace vettle
