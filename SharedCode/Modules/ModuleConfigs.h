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
struct MetaResourcePrice;

// The modules that a skeleton has in its empty slots.
struct SkeletonDefaultModules {
    ConfigRef<ModuleSharedData> torso;
    ConfigRef<ModuleSharedData> head;
    ConfigRef<ModuleSharedData> legs;
    ConfigRef<ModuleSharedData> leftHand;
    ConfigRef<ModuleSharedData> rightHand;

    std::array<ConfigRef<ModuleSharedData>, 5> Modules() const { return {torso, head, legs, leftHand, rightHand}; }
    static void Describe(Record<SkeletonDefaultModules>& record);
};

struct ModuleMilestoneData {
    int level = 0; // the level that the upgrade reaches
    int price = 0; // in Didivar, on top of the usual price

    static void Describe(Record<ModuleMilestoneData>& record);
};

// The configuration of one kind of module. Levels and ranks count from 0.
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
    int chestsClassNumber = 0;     // 0 or less: in no class
    int classPreviewItemIndex = 0; // 0 or less: not in the preview of its class
    Owned<SkeletonDefaultModules> defaultModules;

    // The price of the upgrade from this level to the next one. Call `HasLevelUpPrice` first.
    std::vector<MetaResourcePrice> GetLevelUpPrice(int currentLevel) const;
    bool HasLevelUpPrice(int currentLevel) const;
    const ModuleMilestoneData* TryGetMilestone(int level) const;
    int GetMaxLevel() const;       // the highest level that has characteristics and can be bought
    int GetEnergy(int rank) const; // negative if the module consumes energy

    static void Describe(Record<ModuleSharedData>& record);
};

struct ModuleCharacteristicsConfig {
    ModuleTemplateId templateId;
    List<Owned<LevelCharacteristicsData>> levelCharacteristics;

    static void Describe(Record<ModuleCharacteristicsConfig>& record);
};

struct ModuleMilestonesConfig {
    ModuleTemplateId templateId;
    List<Owned<ModuleMilestoneData>> milestoneData;

    static void Describe(Record<ModuleMilestonesConfig>& record);
};

struct ModulePriceConfig {
    ModuleTemplateId templateId;
    List<int> price; // in Vettle; entry n is the price of the upgrade from level n to n + 1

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

    const RankData& GetRank(int rank, int rankDelta = 0) const;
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
    int levelLimit = 0;                           // the highest level at this rank
    List<Owned<RecipeCondition>> recipeCondition; // consumed by the upgrade to the next rank

    static void Describe(Record<RankRarityConfig>& record);
};

} // namespace vettle
