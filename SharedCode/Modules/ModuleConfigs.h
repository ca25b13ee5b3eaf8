#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Modules/RankRarityId.h"

namespace vettle {

struct ModuleCharacteristicsConfig;
struct ModuleMilestonesConfig;
struct ModulePriceConfig;
struct ModuleRankConfig;
struct ModuleSharedData;
struct AbilityConfig;
struct LevelCharacteristicsData;

struct SkeletonDefaultModules {
    ConfigRef<ModuleSharedData> torso;
    ConfigRef<ModuleSharedData> head;
    ConfigRef<ModuleSharedData> legs;
    ConfigRef<ModuleSharedData> leftHand;
    ConfigRef<ModuleSharedData> rightHand;

    static void Describe(Record<SkeletonDefaultModules>& record);
};

struct ModuleSharedData {
    ModuleTemplateId templateId;
    ModuleType type{};
    Rarity rarity{};
    ElementType element{};
    ConfigRef<ModuleCharacteristicsConfig> characteristics;
    ConfigRef<ModuleMilestonesConfig> milestones;
    ConfigRef<ModulePriceConfig> levelUpPrice;
    ConfigRef<ModuleRankConfig> ranks;
    ConfigRef<AbilityConfig> initialAbility;
    int chestsWeight = 0;
    int chestsClassNumber = 0;
    int classPreviewItemIndex = 0;
    Owned<SkeletonDefaultModules> defaultModules;

    static void Describe(Record<ModuleSharedData>& record);
};

struct ModuleCharacteristicsConfig {
    ModuleTemplateId templateId;
    List<Owned<LevelCharacteristicsData>> levelCharacteristics;

    static void Describe(Record<ModuleCharacteristicsConfig>& record);
};

struct ModuleMilestoneData {
    int level = 0;
    int price = 0;

    static void Describe(Record<ModuleMilestoneData>& record);
};

struct ModuleMilestonesConfig {
    ModuleTemplateId templateId;
    List<Owned<ModuleMilestoneData>> milestoneData;

    static void Describe(Record<ModuleMilestonesConfig>& record);
};

struct ModulePriceConfig {
    ModuleTemplateId templateId;
    List<int> price;

    static void Describe(Record<ModulePriceConfig>& record);
};

struct RankData {
    int energy = 0;
    int power = 0;

    static void Describe(Record<RankData>& record);
};

struct ModuleRankConfig {
    ModuleTemplateId templateId;
    List<Owned<RankData>> rankData;

    static void Describe(Record<ModuleRankConfig>& record);
};

struct ModuleMilestoneConfig {
    int level = 0;
    int price = 0;

    static void Describe(Record<ModuleMilestoneConfig>& record);
};

struct RecipeCondition {
    RecipeConditionType type{};
    Rarity rarity{};
    int amount = 0;

    static void Describe(Record<RecipeCondition>& record);
};

struct RankRarityConfig {
    RankRarityId rankRarityId;
    int levelLimit = 0;
    List<Owned<RecipeCondition>> recipeCondition;

    static void Describe(Record<RankRarityConfig>& record);
};

} // namespace vettle
