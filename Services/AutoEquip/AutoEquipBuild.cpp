#include "Services/AutoEquip/AutoEquipBuild.h"

#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Power/PowerCalculators.h"

namespace vettle {

AutoEquipModule AutoEquipModule::FromOwned(const ModuleSaveData& module) {
    const ModuleSharedData& row = *module.sharedData;
    return {.power = ModulePowerData::FromSharedData(row, module.level, module.rank, false),
            .energy = row.GetEnergy(module.rank),
            .defaultModules = row.defaultModules ? &*row.defaultModules : nullptr};
}

AutoEquipModule AutoEquipModule::CreateDefault(const ModuleSharedData& module) {
    return {.power = ModulePowerData::FromSharedData(module, 0, 0, true)};
}

Fix64 AutoEquipBuildEvaluator::Evaluate(const AutoEquipModule& skeleton, const AutoEquipModules& modules) {
    _robot.modules.clear();
    _robot.characteristics = {};
    Add(skeleton);
    for (const AutoEquipModule* const module : modules)
        if (module) Add(*module);
    return GetTotalRobotPower(_robot, _constants);
}

void AutoEquipBuildEvaluator::Add(const AutoEquipModule& module) {
    _robot.modules.push_back(module.power);
    _robot.characteristics += module.power.characteristics;
}

} // namespace vettle
