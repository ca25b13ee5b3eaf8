#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct GrowthFundMilestonesConfig;
struct AssetKeyId;
struct PlayerReward;

struct GrowthFundModeLink : Polymorphic {
    static void Describe(Record<GrowthFundModeLink>& record);
};

struct GrowthFundConfig {
    GrowthFundId growthFundId;
    Poly<GrowthFundModeLink> mode;
    int tabPriority = 0;
    Owned<AssetKeyId> staticDataAssetKey;
    ConfigRef<GrowthFundMilestonesConfig> milestonesConfig;
    StoreProductId productId;
    ConfigRef<GrowthFundConfig> precursor;

    static void Describe(Record<GrowthFundConfig>& record);
};

struct GrowthFundMilestone {
    int requirement = 0;
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<GrowthFundMilestone>& record);
};

struct GrowthFundMilestonesConfig {
    GrowthFundMilestonesId growthFundMilestonesId;
    List<Owned<GrowthFundMilestone>> milestones;
    List<Poly<PlayerReward>> featuredRewards;

    static void Describe(Record<GrowthFundMilestonesConfig>& record);
};

struct SagaGrowthFundModeLink : GrowthFundModeLink {
    static void Describe(Record<SagaGrowthFundModeLink>& record);
};

struct TowerGrowthFundModeLink : GrowthFundModeLink {
    TowerId towerId;

    static void Describe(Record<TowerGrowthFundModeLink>& record);
};

} // namespace vettle
