#include "SharedCode/Robots/RobotModuleActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotModules.h"
#include "SharedCode/Robots/RobotsData.h"

namespace vettle {

static ActionOutcome ValidateAndApply(PlayerModel& player, RobotSaveData& robot, const ModuleSet& modules,
                                      bool commit) {
    const ActionOutcome result = RobotModuleEquipUtils::Validate(modules);
    if (result == ActionResult::Success && commit) RobotModuleEquipUtils::Apply(player, robot, modules);
    return result;
}

ActionOutcome AttachModuleAction::Execute(PlayerModel& player, bool commit) const {
    const ModuleSaveData* module = nullptr;
    const ActionOutcome found = RobotModuleEquipUtils::TryResolveModule(player, _templateId, module);
    if (found != ActionResult::Success) return found;
    if (module->Type() == ModuleType::Skeleton) return ActionResult::InvalidModuleType;
    RobotSaveData* robot = player.Robots().TryGetRobot(_robotId);
    if (!robot) return ActionResult::RobotDoesntExist;

    ModuleSet modules = RobotModuleEquipUtils::GetCurrentModules(player, *robot);
    std::erase_if(modules, [module](const ModuleSaveData* each) { return each->Type() == module->Type(); });
    modules.push_back(module);
    return ValidateAndApply(player, *robot, modules, commit);
}

ActionOutcome DetachModuleAction::Execute(PlayerModel& player, bool commit) const {
    const ModuleSharedData* config = player.Config().modulesConfig.Find(_moduleId);
    if (!config) return ActionResult::ModuleDoesntExist;
    if (config->type == ModuleType::Skeleton) return ActionResult::InvalidModuleType;
    if (!commit) return ActionResult::Success;

    if (RobotSaveData* robot = player.Robots().DetachModule(_moduleId))
        RobotModuleEquipUtils::ReturnInvalidArtifacts(player, {robot});
    return ActionResult::Success;
}

ActionOutcome SetRobotModulesAction::Execute(PlayerModel& player, bool commit) const {
    if (_moduleIds.IsNull()) return ActionResult::ModuleDoesntExist;
    RobotSaveData* robot = player.Robots().TryGetRobot(_robotId);
    if (!robot) return ActionResult::RobotDoesntExist;

    ModuleSet modules = RobotModuleEquipUtils::GetCurrentModules(player, *robot);
    std::erase_if(modules, [](const ModuleSaveData* each) { return each->Type() != ModuleType::Skeleton; });
    for (const ModuleTemplateId& id : _moduleIds) {
        const ModuleSaveData* module = nullptr;
        const ActionOutcome found = RobotModuleEquipUtils::TryResolveModule(player, id, module);
        if (found != ActionResult::Success) return found;
        if (module->Type() == ModuleType::Skeleton) return ActionResult::InvalidModuleType;
        modules.push_back(module);
    }
    return ValidateAndApply(player, *robot, modules, commit);
}

void AttachModuleAction::Describe(Record<AttachModuleAction>& record) {
    record.Code(123);
    record.Member(1, "_robotId", &AttachModuleAction::_robotId);
    record.Member(2, "_templateId", &AttachModuleAction::_templateId);
}

void DetachModuleAction::Describe(Record<DetachModuleAction>& record) {
    record.Code(124);
    record.Member(1, "_moduleId", &DetachModuleAction::_moduleId);
}

void SetRobotModulesAction::Describe(Record<SetRobotModulesAction>& record) {
    record.Code(203);
    record.Member(1, "_robotId", &SetRobotModulesAction::_robotId);
    record.Member(2, "_moduleIds", &SetRobotModulesAction::_moduleIds);
}

} // namespace vettle
