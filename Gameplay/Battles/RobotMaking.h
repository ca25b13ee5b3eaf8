// Robots that nobody owns: of the first fight, and of simulations.
#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

class AbilityService;

struct ModuleMaking {
    ModuleTemplateId id;
    const ModuleStaticData* staticData = nullptr; // null if nobody will look at it
    int level = 0, rank = 0;                      // counted from 0
};

// One of the modules is the skeleton. Abilities come in the order of the modules; the service gives them their looks.
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleMaking>& modules, const SharedGameConfig& config,
                                            const AbilityService* abilities = nullptr);

} // namespace vettle
