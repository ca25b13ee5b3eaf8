#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"

#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

bool MonthlySubscriptionConfig::MatchesPlayerSegments(const PlayerModelBase& player) const {
    return std::ranges::all_of(targetSegments, [&](const auto& segment) { return segment->Includes(player); });
}

void MonthlySubscriptionConfig::Describe(Record<MonthlySubscriptionConfig>& record) {
    record.Member(1, "MonthlySubscriptionId", &MonthlySubscriptionConfig::monthlySubscriptionId);
    record.Member(2, "TargetSegments", &MonthlySubscriptionConfig::targetSegments);
    record.Member(3, "DurationDays", &MonthlySubscriptionConfig::durationDays);
    record.Member(4, "RewardInterval", &MonthlySubscriptionConfig::rewardInterval);
    record.Member(5, "PriceProductId", &MonthlySubscriptionConfig::priceProductId);
    record.Member(6, "InstantReward", &MonthlySubscriptionConfig::instantReward);
    record.Member(7, "DailyReward", &MonthlySubscriptionConfig::dailyReward);
    record.Member(8, "TabletAssetKey", &MonthlySubscriptionConfig::tabletAssetKey);
    record.Member(9, "IdleIncomeBadgeAssetKey", &MonthlySubscriptionConfig::idleIncomeBadgeAssetKey);
    record.Key(&MonthlySubscriptionConfig::monthlySubscriptionId);
}

} // namespace vettle
