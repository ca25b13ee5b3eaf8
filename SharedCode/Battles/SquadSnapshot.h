// Robots as they were when a battle began. Later upgrades don't change a running battle.
#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

struct ArtifactItem;
struct ModulePowerData;
struct ModuleSharedData;
struct PlayerModel;
struct PowerConstants;
struct RobotPowerData;
struct RobotSaveData;
class SharedGameConfig;

struct FullModuleData {
    ConfigPtr<ModuleSharedData> sharedData;
    int level = 0;
    int rank = 0;
    bool isDefault = false; // the player does not own this module
    CharacteristicsData characteristics;

    FullModuleData() = default;
    FullModuleData(const ModuleSharedData& module, int level, int rank, bool isDefault);
    ModulePowerData PowerData() const;

    static void Describe(Record<FullModuleData>& record);
};

struct FullRobotData {
    Owned<FullModuleData> skeletonModule;
    Owned<FullModuleData> torsoModule;
    Owned<FullModuleData> headModule;
    Owned<FullModuleData> legsModule;
    Owned<FullModuleData> leftHandModule;
    Owned<FullModuleData> rightHandModule;
    Fix64 squadElementBonus;
    CharacteristicsData characteristics;
    CharacteristicsData artifactsCharacteristics;
    List<Owned<ArtifactItem>> artifactsList = Empty;

    FullRobotData() = default;
    // Puts each module into the slot of its type. Later modules replace earlier ones, except for the skeleton.
    FullRobotData(std::vector<FullModuleData> modules, List<Owned<ArtifactItem>> artifacts,
                  const PowerConstants& constants);

    std::vector<const FullModuleData*> AllModules() const; // without empty slots; the skeleton first
    void UpdateSquadElementBonus(Fix64 bonus);
    RobotPowerData PowerData() const;

    static void Describe(Record<FullRobotData>& record);

private:
    CharacteristicsData GetCharacteristics() const;
};

using Squad = List<Owned<FullRobotData>>;

// The player's robots with these skeletons, in the order in which the player got them. Unknown skeletons are ignored.
Squad CreateSquad(const PlayerModel& player, const List<ModuleTemplateId>& skeletons);
FullRobotData CreateSnapshot(const PlayerModel& player, const RobotSaveData& robot);
void ApplySquadBonus(Squad& squad, const PowerConstants& constants);
Fix64 GetSquadPower(Squad& squad, const PowerConstants& constants); // applies the squad bonus first

} // namespace vettle
