#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct ArtifactCharacteristicConfig;
struct ArtifactRarityConfig;
struct ArtifactSetConfig;
struct ArtifactSlotConfig;

struct ArtifactSecondaryCharacteristic {
    ConfigPtr<ArtifactCharacteristicConfig> characteristic;
    int level = 0;

    static void Describe(Record<ArtifactSecondaryCharacteristic>& record);
};

struct ArtifactItem {
    ConfigPtr<ArtifactSlotConfig> slotConfig;
    ConfigPtr<ArtifactSetConfig> setConfig;
    ConfigPtr<ArtifactRarityConfig> rarityConfig;
    ElementType element{};
    int level = 0;
    List<Owned<ArtifactSecondaryCharacteristic>> secondaryCharacteristicsList = Empty;
    int upgradeProgress = 0;

    // Whatever the order of their secondary characteristics.
    bool operator==(const ArtifactItem&) const { throw std::logic_error("not built yet"); }
    std::size_t Hash() const { throw std::logic_error("not built yet"); }
    static void Describe(Record<ArtifactItem>& record);
};

} // namespace vettle
