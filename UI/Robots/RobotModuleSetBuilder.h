#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

class ModuleService;
struct ModulesSetWidgetData;

// Makes a robot of a set of modules that is offered, to show what it is worth. It belongs to nobody.
class RobotModuleSetBuilder {
public:
    explicit RobotModuleSetBuilder(const ModuleService& modules) : _modules(modules) {}

    // With the skeleton's default modules where the set has none, all at their first level. Null, and a word in the
    // log, if the set has no skeleton or names an unknown module.
    std::shared_ptr<RobotContainer> BuildFromWidget(const ModulesSetWidgetData& set) const;

private:
    const ModuleService& _modules;
};

} // namespace vettle
