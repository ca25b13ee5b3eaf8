#include "Services/Robots/RobotAssembly.h"

#include "Services/Robots/ModuleService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

ModuleContainers AssembleModules(const RobotSaveData& robot, const ModuleContainer& skeleton,
                                 const ModuleService& moduleService, const ModuleFinder& findModule) {
    const Owned<SkeletonDefaultModules>& defaults = skeleton.SharedData().defaultModules;
    ModuleContainers modules;
    for (std::size_t i = 0; i < RobotSaveData::BodySlotTypes.size(); ++i) {
        const ModuleTemplateId* const id = robot.TryGetAttachedModuleId(RobotSaveData::BodySlotTypes[i]);
        auto module = id ? findModule(*id) : nullptr;
        if (!module && defaults)
            module = moduleService.GetModuleContainerByTemplateId(defaults->Modules()[i]->templateId);
        if (module) modules.push_back(std::move(module));
    }
    return modules;
}

std::shared_ptr<RobotContainer> CreateRobotContainer(const PlayerFullSquadRobotData& robot,
                                                     const ModuleService& moduleService,
                                                     const SharedGameConfig& config) {
    const Owned<RobotSaveData> saved = robot.CreateRobotSaveData(GenerateRobotName(), config);
    if (!saved) return nullptr;
    const auto create = [&](const PlayerFullSquadModuleData& module) {
        const Owned<ModuleSaveData> data(module.CreateModuleSaveData(config));
        return std::make_shared<const ModuleContainer>(
            data, config, moduleService.GetModuleStaticDataBySharedData(*data->sharedData));
    };
    const auto skeleton = create(*robot.skeletonModule);
    auto container = std::make_shared<RobotContainer>(skeleton, saved);
    container->modules = AssembleModules(*saved, *skeleton, moduleService, [&](const ModuleTemplateId& id) {
        const auto found = std::ranges::find(robot.modules, id, [](const auto& module) { return module->templateId; });
        return found == robot.modules.end() ? nullptr : create(**found);
    });
    return container;
}

} // namespace vettle
