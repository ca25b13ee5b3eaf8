#pragma once

#include "Platform/Model/PurchaseContent.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct MonthlySubscriptionActivationReward : PlayerReward {
    MonthlySubscriptionId configId;
    bool canReactivate = false;

    static void Describe(Record<MonthlySubscriptionActivationReward>& record);
};

struct MonthlySubscriptionPurchaseContent : BackendPurchaseContent {
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<MonthlySubscriptionPurchaseContent>& record);
};

} // namespace vettle
