// Creates robots that belong to no player, for the first fight and for simulations.
#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

class AbilityService;

struct ModuleDescription {
    ModuleTemplateId id;
    const ModuleStaticData* staticData = nullptr; // null if the robot is never shown
    int level = 0, rank = 0;                      // start at 0
};

// One of the modules must be the skeleton. The abilities have the order of the modules, and get their looks from the
// service.
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleDescription>& modules,
                                            const SharedGameConfig& config, const AbilityService* abilities = nullptr);

} // namespace vettle
