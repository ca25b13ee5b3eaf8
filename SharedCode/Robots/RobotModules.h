// Checks which modules a robot can have together, and changes its modules.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

struct ModuleSaveData;
struct ModuleTemplateId;
struct PlayerModel;
struct RobotSaveData;

using ModuleSet = std::vector<const ModuleSaveData*>; // in the player's inventory

// Modules supply or consume energy. The sum for one robot must not be negative.
namespace EnergyUtils {
int GetRobotCurrentEnergy(const PlayerModel& player, const RobotSaveData& robot, ModuleType typeToExclude);
bool IsEnoughEnergyToEquip(const PlayerModel& player, const RobotSaveData& robot, const ModuleSaveData& module);
bool IsEnoughEnergyForModules(const ModuleSet& modules);
} // namespace EnergyUtils

namespace RobotModuleEquipUtils {
// `module` is null unless the result is `Success`.
ActionOutcome TryResolveModule(const PlayerModel& player, const ModuleTemplateId& templateId,
                               const ModuleSaveData*& module);
ModuleSet GetCurrentModules(const PlayerModel& player, const RobotSaveData& robot); // skeleton first
const ModuleSaveData* FindByType(const ModuleSet& modules, ModuleType type);
ActionOutcome Validate(const ModuleSet& modules);
// Gives the robot exactly these modules, which must have passed `Validate`. Other robots that use them lose them.
void Apply(PlayerModel& player, RobotSaveData& robot, const ModuleSet& modules);
// Moves artifacts back to the inventory if the robots can no longer use them. Call it after a change of modules.
void ReturnInvalidArtifacts(PlayerModel& player, const std::vector<RobotSaveData*>& robots);
} // namespace RobotModuleEquipUtils

} // namespace vettle
