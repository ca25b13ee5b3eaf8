#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct ArtifactItem;
struct ModuleSaveData;
struct RobotSaveData;
class SharedGameConfig;

VETTLE_ENUM(PlayerGetFullSquadDataResult, Success = 0, InvalidSquad, InvalidRobotInSquad);

struct PlayerFullSquadModuleData {
    ModuleTemplateId templateId;
    int level = 0;
    int rank = 0;

    ModuleSaveData CreateModuleSaveData(const SharedGameConfig& config) const;

    bool operator==(const PlayerFullSquadModuleData&) const = default;
    static void Describe(Record<PlayerFullSquadModuleData>& record);
};

struct PlayerFullSquadArtifactSecondaryCharacteristicData {
    ArtifactCharacteristicId characteristicId;
    int level = 0;

    bool operator==(const PlayerFullSquadArtifactSecondaryCharacteristicData&) const = default;
    static void Describe(Record<PlayerFullSquadArtifactSecondaryCharacteristicData>& record);
};

struct PlayerFullSquadArtifactData {
    ArtifactSetId setId;
    ArtifactSlotId slotId;
    Rarity rarity{};
    ElementType element{};
    int level = 0;
    List<Owned<PlayerFullSquadArtifactSecondaryCharacteristicData>> secondaryCharacteristics;

    // Returns null if the configuration no longer has the artifact's slot, set, rarity or one of its characteristics.
    Owned<ArtifactItem> TryCreateArtifactItem(const SharedGameConfig& config) const;

    bool operator==(const PlayerFullSquadArtifactData&) const = default;
    static void Describe(Record<PlayerFullSquadArtifactData>& record);
};

struct PlayerFullSquadRobotData {
    Owned<PlayerFullSquadModuleData> skeletonModule;
    List<Owned<PlayerFullSquadModuleData>> modules = Empty;
    Text name;
    List<Owned<PlayerFullSquadArtifactData>> artifacts = Empty;

    void AddArtifactItemsTo(List<Owned<ArtifactItem>>& items, const SharedGameConfig& config) const;
    // For display. Returns null if there is no skeleton, or if the configuration does not have it.
    Owned<RobotSaveData> CreateRobotSaveData(Text robotId, const SharedGameConfig& config) const;

    bool operator==(const PlayerFullSquadRobotData& other) const { // ignores the names
        return skeletonModule == other.skeletonModule && modules == other.modules && artifacts == other.artifacts;
    }
    static void Describe(Record<PlayerFullSquadRobotData>& record);
};

// A squad of the league, stored as ids and numbers so that it can still be read after the configuration has changed.
struct PlayerFullSquadData {
    List<Owned<PlayerFullSquadRobotData>> robots = Empty;

    bool operator==(const PlayerFullSquadData&) const = default;
    static void Describe(Record<PlayerFullSquadData>& record);
};

} // namespace vettle
