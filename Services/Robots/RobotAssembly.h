// Creates robots from saved data.
#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

class ModuleService;
struct PlayerFullSquadRobotData;

using ModuleFinder = std::function<std::shared_ptr<const ModuleContainer>(const ModuleTemplateId& id)>;

// Returns the modules on the robot's skeleton, from torso to right hand. If a slot is empty, or `findModule` does not
// find its module, the skeleton's default module is used.
ModuleContainers AssembleModules(const RobotSaveData& robot, const ModuleContainer& skeleton,
                                 const ModuleService& moduleService, const ModuleFinder& findModule);

// Creates another player's robot from the snapshot of their squad. Null: the configuration does not contain the
// skeleton.
std::shared_ptr<RobotContainer> CreateRobotContainer(const PlayerFullSquadRobotData& robot,
                                                     const ModuleService& moduleService,
                                                     const SharedGameConfig& config);

} // namespace vettle
