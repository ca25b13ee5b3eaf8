#include "SharedCode/Artifacts/ArtifactConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

bool SlotUnlockRequirement::IsMet(std::span<const Rarity> modules) const {
    const auto isRareEnough = [this](Rarity rarity) { return rarity >= requiredModuleMinRarity; };
    return std::ranges::count_if(modules, isRareEnough) >= requiredModulesCount;
}

bool SlotUnlockRequirement::IsMet(const SharedGameConfig& config, const RobotSaveData& robot) const {
    std::vector<Rarity> rarities;
    for (const ModuleType type : RobotSaveData::AllModuleSlotTypes) {
        const ModuleTemplateId* module = robot.TryGetAttachedModuleId(type);
        const ModuleSharedData* row = module ? config.modulesConfig.Find(*module) : nullptr;
        if (row) rarities.push_back(row->rarity);
    }
    return IsMet(rarities);
}

const CharacteristicsGrowthTableConfig& ArtifactCharacteristicConfig::GetGrowthTable(Rarity rarity) const {
    for (const auto& table : rarityGrowthTables)
        if (table->rarity == rarity) return *table->growthTableId;
    throw std::logic_error(Format("Characteristic {0} has no growth table for {1}", characteristicId, rarity));
}

int ArtifactSetConfig::GetBonusMechanicLevel(const RobotSaveData& robot) const {
    const int equippedCount = robot.CountEquippedFromSet(setId);
    int level = InactiveAbilityLevel;
    for (int i = 0; i < abilityUnlockRequirements.Size(); ++i)
        if (abilityUnlockRequirements[i]->requiredArtifactsCount <= equippedCount) level = i + 1;
    return level;
}

void SlotUnlockRequirement::Describe(Record<SlotUnlockRequirement>& record) {
    record.Member(1, "RequiredModulesCount", &SlotUnlockRequirement::requiredModulesCount);
    record.Member(2, "RequiredModuleMinRarity", &SlotUnlockRequirement::requiredModuleMinRarity);
}

void ArtifactSlotConfig::Describe(Record<ArtifactSlotConfig>& record) {
    record.Member(1, "SlotId", &ArtifactSlotConfig::slotId);
    record.Member(2, "StaticDataAddressableKey", &ArtifactSlotConfig::staticDataAddressableKey);
    record.Member(3, "SlotType", &ArtifactSlotConfig::slotType);
    record.Member(4, "DropWeight", &ArtifactSlotConfig::dropWeight);
    record.Member(5, "UnlockRequirement", &ArtifactSlotConfig::unlockRequirement);
    record.Member(6, "MainCharacteristic", &ArtifactSlotConfig::mainCharacteristic);
    record.Key(&ArtifactSlotConfig::slotId);
}

void CharacteristicRarityGrowthTable::Describe(Record<CharacteristicRarityGrowthTable>& record) {
    record.Member(1, "Rarity", &CharacteristicRarityGrowthTable::rarity);
    record.Member(2, "GrowthTableId", &CharacteristicRarityGrowthTable::growthTableId);
}

void ArtifactCharacteristicConfig::Describe(Record<ArtifactCharacteristicConfig>& record) {
    record.Member(1, "CharacteristicId", &ArtifactCharacteristicConfig::characteristicId);
    record.Member(2, "CharacteristicType", &ArtifactCharacteristicConfig::characteristicType);
    record.Member(3, "RarityGrowthTables", &ArtifactCharacteristicConfig::rarityGrowthTables);
    record.Key(&ArtifactCharacteristicConfig::characteristicId);
}

void CharacteristicsGrowthTableConfig::Describe(Record<CharacteristicsGrowthTableConfig>& record) {
    record.Member(1, "GrowthTableId", &CharacteristicsGrowthTableConfig::growthTableId);
    record.Member(2, "CharacteristicValuesForPrimary",
                  &CharacteristicsGrowthTableConfig::characteristicValuesForPrimary);
    record.Member(3, "CharacteristicValuesForSecondary",
                  &CharacteristicsGrowthTableConfig::characteristicValuesForSecondary);
    record.Key(&CharacteristicsGrowthTableConfig::growthTableId);
}

void SetBonusUnlockRequirement::Describe(Record<SetBonusUnlockRequirement>& record) {
    record.Member(1, "RequiredArtifactsCount", &SetBonusUnlockRequirement::requiredArtifactsCount);
}

void ArtifactSetConfig::Describe(Record<ArtifactSetConfig>& record) {
    record.Member(1, "SetId", &ArtifactSetConfig::setId);
    record.Member(2, "StaticDataAddressableKey", &ArtifactSetConfig::staticDataAddressableKey);
    record.Member(3, "DropWeight", &ArtifactSetConfig::dropWeight);
    record.Member(4, "PassiveAbility", &ArtifactSetConfig::passiveAbility);
    record.Member(5, "AbilityUnlockRequirements", &ArtifactSetConfig::abilityUnlockRequirements);
    record.Key(&ArtifactSetConfig::setId);
}

void ArtifactRarityConfig::Describe(Record<ArtifactRarityConfig>& record) {
    record.Member(1, "Rarity", &ArtifactRarityConfig::rarity);
    record.Member(2, "MaxLevel", &ArtifactRarityConfig::maxLevel);
    record.Member(3, "MaxSecondaryCharacteristicsCount", &ArtifactRarityConfig::maxSecondaryCharacteristicsCount);
    record.Member(4, "LevelUpCostMultiplier", &ArtifactRarityConfig::levelUpCostMultiplier);
    record.Member(5, "SparePartsValueMultiplier", &ArtifactRarityConfig::sparePartsValueMultiplier);
    record.Member(6, "FuseSparePartsBaseValue", &ArtifactRarityConfig::fuseSparePartsBaseValue);
    record.Key(&ArtifactRarityConfig::rarity);
}

void SparePartBoxConfig::Describe(Record<SparePartBoxConfig>& record) {
    record.Member(1, "BoxId", &SparePartBoxConfig::boxId);
    record.Member(2, "Rarity", &SparePartBoxConfig::rarity);
    record.Member(3, "StaticDataAddressableKey", &SparePartBoxConfig::staticDataAddressableKey);
    record.Member(4, "SparePartsValue", &SparePartBoxConfig::sparePartsValue);
    record.Key(&SparePartBoxConfig::boxId);
}

void ArtifactLevelConfig::Describe(Record<ArtifactLevelConfig>& record) {
    record.Member(1, "Level", &ArtifactLevelConfig::level);
    record.Member(2, "SparePartsCostToReach", &ArtifactLevelConfig::sparePartsCostToReach);
    record.Member(3, "FuseValueMultiplier", &ArtifactLevelConfig::fuseValueMultiplier);
    record.Key(&ArtifactLevelConfig::level);
}

} // namespace vettle
