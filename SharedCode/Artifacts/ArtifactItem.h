#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class SharedGameConfig;
struct ArtifactCharacteristicConfig;
struct ArtifactRarityConfig;
struct ArtifactSetConfig;
struct ArtifactSlotConfig;
struct CharacteristicsDataFloat;

struct ArtifactSecondaryCharacteristic {
    ConfigPtr<ArtifactCharacteristicConfig> characteristic;
    int level = 0; // counted from 0

    ArtifactCharacteristicId CharacteristicId() const;

    static void Describe(Record<ArtifactSecondaryCharacteristic>& record);
};

// An artifact is a value. Equal artifacts share a stack; an upgraded artifact is a different value.
struct ArtifactItem {
    ConfigPtr<ArtifactSlotConfig> slotConfig;
    ConfigPtr<ArtifactSetConfig> setConfig;
    ConfigPtr<ArtifactRarityConfig> rarityConfig;
    ElementType element{};
    int level = 0; // counted from 0
    // In the order in which the artifact gained them.
    List<Owned<ArtifactSecondaryCharacteristic>> secondaryCharacteristicsList = Empty;
    // Spare parts that count towards the next level.
    int upgradeProgress = 0;

    ArtifactSlotId SlotId() const; // null if received data has no slot
    ArtifactSetId SetId() const;
    ArtifactSlotType SlotType() const;
    int DisplayLevel() const { return level + 1; }
    bool IsMaxLevel() const;
    std::string GetAnalyticsId() const; // such as "Berserk_Chip_Fire"

    Fix64 GetMainCharacteristicValue() const;
    Fix64 GetSecondaryCharacteristicValue(const ArtifactSecondaryCharacteristic& secondary) const;
    const ArtifactSecondaryCharacteristic* TryGetSecondaryCharacteristic(const ArtifactCharacteristicId& id) const;
    // The characteristics that the artifact gives to a robot. They are higher if both have the same element.
    CharacteristicsDataFloat GetCharacteristics(ElementType robotElement) const;

    int GetSparePartsCostToReachLevelFromPrevious(int level, const SharedGameConfig& config) const;
    int GetSparePartsCostToNextLevel(const SharedGameConfig& config) const;
    // Counts the spare parts that are still missing.
    int GetSparePartsToLevel(int target, const SharedGameConfig& config) const;
    int GetSparePartsToMaxLevel(const SharedGameConfig& config) const;
    // The spare parts that this artifact provides when another one is upgraded with it.
    int GetFuseSparePartsValue(const SharedGameConfig& config) const;

    bool operator==(const ArtifactItem& other) const; // ignores the order of the secondary characteristics
    std::size_t Hash() const;
    friend std::string ToText(const ArtifactItem& artifact); // for logs

    static void Describe(Record<ArtifactItem>& record);
};

} // namespace vettle
