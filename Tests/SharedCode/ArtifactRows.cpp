#include "Tests/SharedCode/ArtifactRows.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {
namespace {

void AddCharacteristics(SharedGameConfig& config) {
    CharacteristicsGrowthTableConfig growth{"growth", Empty, Empty};
    for (int level = 0; level < 10; ++level) {
        growth.characteristicValuesForPrimary.Add(10 * (level + 1));
        growth.characteristicValuesForSecondary.Add(10 * (level + 1));
    }
    config.characteristicsGrowthTables.Add(growth);

    using enum SingleCharacteristicType;
    for (const auto& [id, type] :
         {std::pair{"attack", Attack}, {"health", Health}, {"dodge", Dodge}, {"accuracy", Accuracy}}) {
        ArtifactCharacteristicConfig characteristic{id, type, Empty};
        for (const Rarity rarity : {Rarity::Rare, Rarity::Legendary})
            characteristic.rarityGrowthTables.Add(
                CharacteristicRarityGrowthTable{rarity, ConfigRef<CharacteristicsGrowthTableConfig>("growth")});
        config.artifactCharacteristicsConfig.Add(characteristic);
    }
}

void AddSlot(SharedGameConfig& config, const char* id, ArtifactSlotType type, SlotUnlockRequirement requirement,
             const char* characteristic) {
    ArtifactSlotConfig slot;
    slot.slotId = id;
    slot.slotType = type;
    slot.dropWeight = 1;
    slot.unlockRequirement = requirement;
    slot.mainCharacteristic = ConfigRef<ArtifactCharacteristicConfig>(characteristic);
    config.artifactSlotsConfig.Add(slot);
}

void AddSet(SharedGameConfig& config, const char* id, int dropWeight) {
    ArtifactSetConfig set;
    set.setId = id;
    set.dropWeight = dropWeight;
    set.abilityUnlockRequirements = {SetBonusUnlockRequirement{1}, SetBonusUnlockRequirement{2}};
    config.artifactSetsConfig.Add(set);
}

} // namespace

void AddArtifacts(SharedGameConfig& config) {
    AddCharacteristics(config);
    AddSlot(config, "chip", ArtifactSlotType::Chip, {0, Rarity::Common}, "attack");
    AddSlot(config, "pump", ArtifactSlotType::Pump, {2, Rarity::Rare}, "health");
    AddSet(config, "berserk", 3);
    AddSet(config, "guard", 1);
    config.artifactRaritiesConfig.Add({Rarity::Rare, 4, 2, 1, 1, 5});
    config.artifactRaritiesConfig.Add({Rarity::Legendary, 9, 2, 1, 1, 5});
    for (int level = 0; level < 10; ++level) config.artifactLevelsConfig.Add({level, 10, 2 * level});
    SparePartBoxConfig box;
    box.boxId = "small";
    box.sparePartsValue = 15;
    config.sparePartBoxesConfig.Add(box);
    config.artifactsConstants->secondaryCharacteristicMaxLevel = 1;
    config.artifactsConstants->vettleCostPerSparePart = Fix64::Ratio(1, 2);
    config.artifactsConstants->milestoneLevelInterval = 2;
}

ArtifactItem MakeArtifact(const SharedGameConfig& config, const ArtifactSlotId& slot, const ArtifactSetId& set,
                          Rarity rarity) {
    return {.slotConfig = &config.artifactSlotsConfig[slot],
            .setConfig = &config.artifactSetsConfig[set],
            .rarityConfig = &config.artifactRaritiesConfig[rarity]};
}

} // namespace vettle
