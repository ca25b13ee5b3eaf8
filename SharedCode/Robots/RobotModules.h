// What a robot may wear, and the change from one set of modules to another.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

struct ModuleSaveData;
struct ModuleTemplateId;
struct PlayerModel;
struct RobotSaveData;

using ModuleSet = std::vector<const ModuleSaveData*>; // of the player's inventory

// Modules supply or take energy. A set of them works only if none is missing.
namespace EnergyUtils {
int GetRobotCurrentEnergy(PlayerModel& player, const RobotSaveData& robot, ModuleType typeToExclude);
bool IsEnoughEnergyToEquip(PlayerModel& player, const RobotSaveData& robot, const ModuleSaveData& module);
bool IsEnoughEnergyForModules(const ModuleSet& modules);
} // namespace EnergyUtils

namespace RobotModuleEquipUtils {
// The module is null unless the result is a success.
ActionOutcome TryResolveModule(PlayerModel& player, const ModuleTemplateId& templateId, const ModuleSaveData*& module);
ModuleSet GetCurrentModules(PlayerModel& player, const RobotSaveData& robot); // the skeleton first
const ModuleSaveData* FindByType(const ModuleSet& modules, ModuleType type);
ActionOutcome Validate(const ModuleSet& modules);
// Makes the robot wear exactly these modules, taking them off other robots. They have passed `Validate`.
void Apply(PlayerModel& player, RobotSaveData& robot, const ModuleSet& modules);
// Robots whose modules have changed may not be allowed to wear all of their artifacts any more.
void ReturnInvalidArtifacts(PlayerModel& player, const std::vector<RobotSaveData*>& robots);
} // namespace RobotModuleEquipUtils

} // namespace vettle
