#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Robots/SingleCharacteristicType.h"

namespace vettle {

struct ArtifactCharacteristicConfig;
struct CharacteristicsGrowthTableConfig;
class SharedGameConfig;
struct AssetKeyId;
struct PassiveAbilityConfig;
struct RobotSaveData;

// A robot needs this many modules of at least this rarity before it can wear an artifact in the slot.
struct SlotUnlockRequirement {
    int requiredModulesCount = 0;
    Rarity requiredModuleMinRarity{};

    bool IsMet(std::span<const Rarity> modules) const;
    bool IsMet(const SharedGameConfig& config, const RobotSaveData& robot) const;

    static void Describe(Record<SlotUnlockRequirement>& record);
};

struct ArtifactSlotConfig {
    ArtifactSlotId slotId;
    Owned<AssetKeyId> staticDataAddressableKey;
    ArtifactSlotType slotType{};
    int dropWeight = 0;
    Owned<SlotUnlockRequirement> unlockRequirement;
    ConfigRef<ArtifactCharacteristicConfig> mainCharacteristic;

    static void Describe(Record<ArtifactSlotConfig>& record);
};

struct CharacteristicRarityGrowthTable {
    Rarity rarity{};
    ConfigRef<CharacteristicsGrowthTableConfig> growthTableId;

    static void Describe(Record<CharacteristicRarityGrowthTable>& record);
};

struct ArtifactCharacteristicConfig {
    ArtifactCharacteristicId characteristicId;
    SingleCharacteristicType characteristicType{};
    List<Owned<CharacteristicRarityGrowthTable>> rarityGrowthTables;

    const CharacteristicsGrowthTableConfig& GetGrowthTable(Rarity rarity) const;

    static void Describe(Record<ArtifactCharacteristicConfig>& record);
};

// Values by level. The main characteristic uses the artifact's level, a secondary one its own level.
struct CharacteristicsGrowthTableConfig {
    CharacteristicsGrowthTableId growthTableId;
    List<Fix64> characteristicValuesForPrimary;
    List<Fix64> characteristicValuesForSecondary;

    static void Describe(Record<CharacteristicsGrowthTableConfig>& record);
};

struct SetBonusUnlockRequirement {
    int requiredArtifactsCount = 0;

    static void Describe(Record<SetBonusUnlockRequirement>& record);
};

// A robot that wears several artifacts of one set unlocks the levels of the set's passive ability, one by one.
struct ArtifactSetConfig {
    static constexpr int InactiveAbilityLevel = 0;

    ArtifactSetId setId;
    Owned<AssetKeyId> staticDataAddressableKey;
    int dropWeight = 0;
    ConfigRef<PassiveAbilityConfig> passiveAbility;
    List<Owned<SetBonusUnlockRequirement>> abilityUnlockRequirements;

    // Counted from 1; `InactiveAbilityLevel` if no level is unlocked.
    int GetBonusMechanicLevel(const RobotSaveData& robot) const;

    static void Describe(Record<ArtifactSetConfig>& record);
};

struct ArtifactRarityConfig {
    Rarity rarity{};
    int maxLevel = 0;
    int maxSecondaryCharacteristicsCount = 0;
    Fix64 levelUpCostMultiplier;
    Fix64 sparePartsValueMultiplier;
    int fuseSparePartsBaseValue = 0;

    static void Describe(Record<ArtifactRarityConfig>& record);
};

struct SparePartBoxConfig {
    SparePartBoxId boxId;
    Rarity rarity{};
    Owned<AssetKeyId> staticDataAddressableKey;
    int sparePartsValue = 0;

    static void Describe(Record<SparePartBoxConfig>& record);
};

struct ArtifactLevelConfig {
    int level = 0;
    int sparePartsCostToReach = 0; // from the previous level
    Fix64 fuseValueMultiplier;

    static void Describe(Record<ArtifactLevelConfig>& record);
};

} // namespace vettle
