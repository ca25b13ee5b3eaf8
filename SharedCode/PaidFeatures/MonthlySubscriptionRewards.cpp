#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"

#include "Platform/Records/Record.h"

namespace vettle {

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
