#include "SharedCode/BossFight/BossFightConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

int BossFightRewardsConfig::GetReachedMilestoneIndex(std::int64_t totalDamage) const {
    int reached = -1;
    for (int i = 0; i < milestones.Size(); ++i)
        if (milestones[i] && milestones[i]->damageThreshold <= totalDamage) reached = i;
    return reached;
}

void BossFightEnvironmentConfig::Describe(Record<BossFightEnvironmentConfig>& record) {
    record.Member(1, "ConfigId", &BossFightEnvironmentConfig::configId);
    record.Member(2, "AddressablePath", &BossFightEnvironmentConfig::addressablePath);
    record.Key(&BossFightEnvironmentConfig::configId);
}

void BossFightMilestoneData::Describe(Record<BossFightMilestoneData>& record) {
    record.Member(1, "DamageThreshold", &BossFightMilestoneData::damageThreshold);
    record.Member(2, "FreeRewards", &BossFightMilestoneData::freeRewards);
    record.Member(3, "PremiumRewards", &BossFightMilestoneData::premiumRewards);
}

void BossFightRewardsConfig::Describe(Record<BossFightRewardsConfig>& record) {
    record.Member(1, "ConfigId", &BossFightRewardsConfig::configId);
    record.Member(2, "Milestones", &BossFightRewardsConfig::milestones);
    record.Key(&BossFightRewardsConfig::configId);
}

} // namespace vettle
