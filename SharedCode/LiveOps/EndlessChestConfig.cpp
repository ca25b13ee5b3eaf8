#include "SharedCode/LiveOps/EndlessChestConfig.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void EndlessChestRewardItem::Describe(Record<EndlessChestRewardItem>& record) {
    record.Member(1, "Reward", &EndlessChestRewardItem::reward);
    record.Member(2, "Weight", &EndlessChestRewardItem::weight);
}

void EndlessChestConfig::Describe(Record<EndlessChestConfig>& record) {
    record.Member(1, "ConfigId", &EndlessChestConfig::configId);
    record.Member(2, "ProgressPerChest", &EndlessChestConfig::progressPerChest);
    record.Member(3, "Items", &EndlessChestConfig::items);
    record.Key(&EndlessChestConfig::configId);
}

} // namespace vettle
