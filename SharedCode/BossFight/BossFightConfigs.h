#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct PlayerReward;

struct BossFightEnvironmentConfig {
    BossFightEnvironmentConfigId configId;
    Text addressablePath;

    static void Describe(Record<BossFightEnvironmentConfig>& record);
};

struct BossFightMilestoneData {
    std::int64_t damageThreshold = 0;
    List<Poly<PlayerReward>> freeRewards = Empty;
    List<Poly<PlayerReward>> premiumRewards = Empty;

    static void Describe(Record<BossFightMilestoneData>& record);
};

struct BossFightRewardsConfig {
    BossFightRewardsConfigId configId;
    List<Owned<BossFightMilestoneData>> milestones = Empty;

    int GetReachedMilestoneIndex(std::int64_t totalDamage) const; // -1 before the first one

    static void Describe(Record<BossFightRewardsConfig>& record);
};

} // namespace vettle
