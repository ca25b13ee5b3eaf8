#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/RewardsPurchaseContent.h"

namespace vettle {

struct MonthlySubscriptionActivationReward final : PlayerReward {
    MonthlySubscriptionId configId;
    bool canReactivate = false; // ends a running subscription first

    MonthlySubscriptionActivationReward() = default;
    explicit MonthlySubscriptionActivationReward(MonthlySubscriptionId config) : configId(std::move(config)) {}
    bool IsUseful(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<MonthlySubscriptionActivationReward>& record);
};

struct MonthlySubscriptionPurchaseContent final : RewardsPurchaseContent {
    MonthlySubscriptionPurchaseContent() = default;
    explicit MonthlySubscriptionPurchaseContent(MonthlySubscriptionId config) {
        rewards.Add(MonthlySubscriptionActivationReward(std::move(config)));
    }
    static void Describe(Record<MonthlySubscriptionPurchaseContent>& record);
};

} // namespace vettle
