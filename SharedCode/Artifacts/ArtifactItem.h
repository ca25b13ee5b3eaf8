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

// An artifact is a value: equal ones are stacked, and a change makes another one.
struct ArtifactItem {
    ConfigPtr<ArtifactSlotConfig> slotConfig;
    ConfigPtr<ArtifactSetConfig> setConfig;
    ConfigPtr<ArtifactRarityConfig> rarityConfig;
    ElementType element{};
    int level = 0;                                                                     // counted from 0
    List<Owned<ArtifactSecondaryCharacteristic>> secondaryCharacteristicsList = Empty; // as they were gained
    int upgradeProgress = 0;                                                           // spare parts for the next level

    ArtifactSlotId SlotId() const; // null without a slot, as a peer may send it
    ArtifactSetId SetId() const;
    ArtifactSlotType SlotType() const;
    int DisplayLevel() const { return level + 1; }
    bool IsMaxLevel() const;
    std::string GetAnalyticsId() const; // "Berserk_Chip_Fire"

    Fix64 GetMainCharacteristicValue() const;
    Fix64 GetSecondaryCharacteristicValue(const ArtifactSecondaryCharacteristic& secondary) const;
    const ArtifactSecondaryCharacteristic* TryGetSecondaryCharacteristic(const ArtifactCharacteristicId& id) const;
    // All that it gives to a robot: more if they share an element.
    CharacteristicsDataFloat GetCharacteristics(ElementType robotElement) const;

    int GetSparePartsCostToReachLevelFromPrevious(int level, const SharedGameConfig& config) const;
    int GetSparePartsCostToNextLevel(const SharedGameConfig& config) const;
    int GetSparePartsToLevel(int target, const SharedGameConfig& config) const; // what is still missing
    int GetSparePartsToMaxLevel(const SharedGameConfig& config) const;
    int GetFuseSparePartsValue(const SharedGameConfig& config) const; // what it is worth to another one

    bool operator==(const ArtifactItem& other) const; // whatever the order of their secondary characteristics
    std::size_t Hash() const;
    friend std::string ToText(const ArtifactItem& artifact); // for logs

    static void Describe(Record<ArtifactItem>& record);
};

} // namespace vettle
