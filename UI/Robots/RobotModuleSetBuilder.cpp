#include "UI/Robots/RobotModuleSetBuilder.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Robots/ModuleService.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

std::shared_ptr<RobotContainer> RobotModuleSetBuilder::BuildFromWidget(const ModulesSetWidgetData& set) const {
    std::map<ModuleType, std::shared_ptr<const ModuleContainer>> chosen; // the last module of each type
    for (const ModuleTemplateId& id : set.modules) {
        auto module = _modules.MakeNewModule(id);
        if (!module) {
            LogError(Format("[RobotModuleSetBuilder] Module {0} is not in the game config", id));
            return nullptr;
        }
        chosen[module->Type()] = std::move(module);
    }
    const auto skeleton = chosen[ModuleType::Skeleton];
    if (!skeleton) {
        LogError("[RobotModuleSetBuilder] Modules set has no Skeleton module");
        return nullptr;
    }
    const Owned<RobotSaveData> saved(RobotSaveData("Preview", skeleton->TemplateId()));
    auto robot = std::make_shared<RobotContainer>(skeleton, saved);
    for (const ConfigRef<ModuleSharedData>& usual : skeleton->SharedData().defaultModules->Modules()) {
        const auto& module = chosen[usual->type];
        robot->modules.push_back(module ? module : _modules.MakeNewModule(usual->templateId));
    }
    return robot;
}

} // namespace vettle
