#include "SharedCode/Modules/ModuleConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/DataOutOfRange.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

std::vector<MetaResourcePrice> ModuleSharedData::GetLevelUpPrice(int currentLevel) const {
    std::vector<MetaResourcePrice> prices;
    prices.push_back({CurrencyMetaResource(CurrenciesType::Vettle), levelUpPrice->price[currentLevel]});
    if (const ModuleMilestoneData* milestone = TryGetMilestone(currentLevel + 1))
        prices.push_back({CurrencyMetaResource(CurrenciesType::Didivar), milestone->price});
    return prices;
}

bool ModuleSharedData::HasLevelUpPrice(int currentLevel) const {
    return currentLevel >= 0 && currentLevel < levelUpPrice->price.Size();
}

const ModuleMilestoneData* ModuleSharedData::TryGetMilestone(int level) const {
    const ModuleMilestoneData* found = nullptr;
    for (const auto& milestone : milestones->milestoneData)
        if (milestone->level == level) found = &*milestone; // no `break`: the last milestone of a level counts
    return found;
}

int ModuleSharedData::GetMaxLevel() const {
    if (!characteristics.IsResolved() || characteristics->levelCharacteristics.IsEmpty()) return 0;
    return std::min(characteristics->levelCharacteristics.Last()->level, levelUpPrice->price.Size());
}

int ModuleSharedData::GetEnergy(int rank) const { return ranks->GetRank(rank).energy; }

const RankData& ModuleRankConfig::GetRank(int rank, int rankDelta) const {
    const int index = rank + rankDelta;
    if (index < 0 || index >= rankData.Size())
        throw RankOutOfRangeException(index, rankDelta, 0, rankData.Size(), "ModuleRankConfig.GetRank");
    return *rankData[index];
}

void SkeletonDefaultModules::Describe(Record<SkeletonDefaultModules>& record) {
    record.Member(1, "Torso", &SkeletonDefaultModules::torso);
    record.Member(2, "Head", &SkeletonDefaultModules::head);
    record.Member(3, "Legs", &SkeletonDefaultModules::legs);
    record.Member(4, "LeftHand", &SkeletonDefaultModules::leftHand);
    record.Member(5, "RightHand", &SkeletonDefaultModules::rightHand);
}

void ModuleSharedData::Describe(Record<ModuleSharedData>& record) {
    record.Member(1, "TemplateId", &ModuleSharedData::templateId);
    record.Member(2, "Type", &ModuleSharedData::type);
    record.Member(3, "Rarity", &ModuleSharedData::rarity);
    record.Member(4, "Element", &ModuleSharedData::element);
    record.Member(6, "Characteristics", &ModuleSharedData::characteristics);
    record.Member(7, "Milestones", &ModuleSharedData::milestones);
    record.Member(8, "LevelUpPrice", &ModuleSharedData::levelUpPrice);
    record.Member(9, "Ranks", &ModuleSharedData::ranks);
    record.Member(10, "InitialAbility", &ModuleSharedData::initialAbility);
    record.Member(11, "ChestsWeight", &ModuleSharedData::chestsWeight);
    record.Member(12, "ChestsClassNumber", &ModuleSharedData::chestsClassNumber);
    record.Member(13, "ClassPreviewItemIndex", &ModuleSharedData::classPreviewItemIndex);
    record.Member(14, "DefaultModules", &ModuleSharedData::defaultModules);
    record.Key(&ModuleSharedData::templateId);
}

void ModuleCharacteristicsConfig::Describe(Record<ModuleCharacteristicsConfig>& record) {
    record.Member(1, "TemplateId", &ModuleCharacteristicsConfig::templateId);
    record.Member(2, "LevelCharacteristics", &ModuleCharacteristicsConfig::levelCharacteristics);
    record.Key(&ModuleCharacteristicsConfig::templateId);
}

void ModuleMilestoneData::Describe(Record<ModuleMilestoneData>& record) {
    record.Member(1, "Level", &ModuleMilestoneData::level);
    record.Member(2, "Price", &ModuleMilestoneData::price);
}

void ModuleMilestonesConfig::Describe(Record<ModuleMilestonesConfig>& record) {
    record.Member(1, "TemplateId", &ModuleMilestonesConfig::templateId);
    record.Member(2, "MilestoneData", &ModuleMilestonesConfig::milestoneData);
    record.Key(&ModuleMilestonesConfig::templateId);
}

void ModulePriceConfig::Describe(Record<ModulePriceConfig>& record) {
    record.Member(1, "TemplateId", &ModulePriceConfig::templateId);
    record.Member(2, "Price", &ModulePriceConfig::price);
    record.Key(&ModulePriceConfig::templateId);
}

void RankData::Describe(Record<RankData>& record) {
    record.Member(1, "Energy", &RankData::energy);
    record.Member(2, "Power", &RankData::power);
}

void ModuleRankConfig::Describe(Record<ModuleRankConfig>& record) {
    record.Member(1, "TemplateId", &ModuleRankConfig::templateId);
    record.Member(2, "RankData", &ModuleRankConfig::rankData);
    record.Key(&ModuleRankConfig::templateId);
}

void ModuleMilestoneConfig::Describe(Record<ModuleMilestoneConfig>& record) {
    record.Member(1, "Level", &ModuleMilestoneConfig::level);
    record.Member(2, "Price", &ModuleMilestoneConfig::price);
}

void RecipeCondition::Describe(Record<RecipeCondition>& record) {
    record.Member(1, "Type", &RecipeCondition::type);
    record.Member(2, "Rarity", &RecipeCondition::rarity);
    record.Member(3, "Amount", &RecipeCondition::amount);
}

void RankRarityConfig::Describe(Record<RankRarityConfig>& record) {
    record.Member(1, "RankRarityId", &RankRarityConfig::rankRarityId);
    record.Member(2, "LevelLimit", &RankRarityConfig::levelLimit);
    record.Member(3, "RecipeCondition", &RankRarityConfig::recipeCondition);
    record.Key(&RankRarityConfig::rankRarityId);
}

} // namespace vettle
