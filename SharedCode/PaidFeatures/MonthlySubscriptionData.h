#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct MonthlySubscriptionConfig;

struct MonthlySubscriptionNotificationsData {
    bool isShopSectionVisited = false;

    static void Describe(Record<MonthlySubscriptionNotificationsData>& record);
};

struct MonthlySubscriptionData {
    ConfigPtr<MonthlySubscriptionConfig> activeConfig;
    EpochTime activationTime;
    OrderedSet<int> claimedDayIndices = Empty;
    Owned<MonthlySubscriptionNotificationsData> notificationsData = New;
    bool isIdleIncomeBoostPending = false;

    static void Describe(Record<MonthlySubscriptionData>& record);
};

} // namespace vettle
