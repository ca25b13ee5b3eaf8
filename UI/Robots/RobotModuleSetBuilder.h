#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

class ModuleService;
struct ModulesSetWidgetData;

// Builds a robot from a set of modules on offer, to show the robot and its power. The player does not own this robot.
class RobotModuleSetBuilder {
public:
    explicit RobotModuleSetBuilder(const ModuleService& modules) : _modules(modules) {}

    // The skeleton's default modules replace missing ones, and all modules have their first level. Returns null and
    // logs the reason if the set has no skeleton or contains an unknown module.
    std::shared_ptr<RobotContainer> BuildFromWidget(const ModulesSetWidgetData& set) const;

private:
    const ModuleService& _modules;
};

} // namespace vettle
