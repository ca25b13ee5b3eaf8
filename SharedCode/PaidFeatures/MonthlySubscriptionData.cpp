#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"

namespace vettle {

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
