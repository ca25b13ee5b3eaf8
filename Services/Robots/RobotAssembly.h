// Robots put together from what is saved of them.
#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

class ModuleService;
struct PlayerFullSquadRobotData;

using ModuleFinder = std::function<std::shared_ptr<const ModuleContainer>(const ModuleTemplateId& id)>;

// What the robot wears on its skeleton, from torso to right hand. Where it wears nothing that can be found stands the
// skeleton's default module.
ModuleContainers AssembleModules(const RobotSaveData& robot, const ModuleContainer& skeleton,
                                 const ModuleService& moduleService, const ModuleFinder& findModule);

// A robot of somebody else, by the snapshot of his squad. Null if the configuration has no such skeleton.
std::shared_ptr<RobotContainer> CreateRobotContainer(const PlayerFullSquadRobotData& robot,
                                                     const ModuleService& moduleService,
                                                     const SharedGameConfig& config);

} // namespace vettle
