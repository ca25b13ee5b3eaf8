#pragma once

#include "Platform/Model/PurchaseContent.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct MonthlySubscriptionActivationReward final : PlayerReward {
    MonthlySubscriptionId configId;
    bool canReactivate = false; // ends a running subscription first

    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<MonthlySubscriptionActivationReward>& record);
};

struct MonthlySubscriptionPurchaseContent : BackendPurchaseContent {
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<MonthlySubscriptionPurchaseContent>& record);
};

} // namespace vettle
