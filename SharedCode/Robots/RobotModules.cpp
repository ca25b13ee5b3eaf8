#include "SharedCode/Robots/RobotModules.h"

#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Tasks/TaskConversions.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

static int EnergyOf(const ModuleSaveData& module) { return module.sharedData->GetEnergy(module.rank); }

int EnergyUtils::GetRobotCurrentEnergy(const PlayerModel& player, const RobotSaveData& robot,
                                       ModuleType typeToExclude) {
    int energy = 0;
    for (const auto& module : player.Inventory().modules)
        if (module->Type() != typeToExclude && robot.IsModuleAttached(module->TemplateId()))
            energy += EnergyOf(*module);
    return energy;
}

bool EnergyUtils::IsEnoughEnergyToEquip(const PlayerModel& player, const RobotSaveData& robot,
                                        const ModuleSaveData& module) {
    return GetRobotCurrentEnergy(player, robot, module.Type()) + EnergyOf(module) >= 0;
}

bool EnergyUtils::IsEnoughEnergyForModules(const ModuleSet& modules) {
    int energy = 0;
    for (const ModuleSaveData* module : modules) energy += EnergyOf(*module);
    return energy >= 0;
}

namespace RobotModuleEquipUtils {

ActionOutcome TryResolveModule(const PlayerModel& player, const ModuleTemplateId& templateId,
                               const ModuleSaveData*& module) {
    module = nullptr;
    if (!player.Config().modulesConfig.ContainsKey(templateId)) return ActionResult::ModuleDoesntExist;
    module = player.Inventory().FindModule(templateId);
    return module ? ActionResult::Success : ActionResult::ModuleNotInInventory;
}

ModuleSet GetCurrentModules(const PlayerModel& player, const RobotSaveData& robot) {
    ModuleSet modules;
    for (const ModuleType type : RobotSaveData::AllModuleSlotTypes) {
        const ModuleTemplateId* id = robot.TryGetAttachedModuleId(type);
        const ModuleSaveData* module = id ? player.Inventory().FindModule(*id) : nullptr;
        if (module) modules.push_back(module);
    }
    return modules;
}

const ModuleSaveData* FindByType(const ModuleSet& modules, ModuleType type) {
    const auto found = std::ranges::find(modules, type, &ModuleSaveData::Type);
    return found == modules.end() ? nullptr : *found;
}

ActionOutcome Validate(const ModuleSet& modules) {
    std::set<ModuleType> types;
    for (const ModuleSaveData* module : modules)
        if (!types.insert(module->Type()).second) return ActionResult::DuplicateModuleType;
    if (!types.contains(ModuleType::Skeleton)) return ActionResult::InvalidModuleType;
    if (!EnergyUtils::IsEnoughEnergyForModules(modules)) return ActionResult::InvalidEnergy;
    return ActionResult::Success;
}

void Apply(PlayerModel& player, RobotSaveData& robot, const ModuleSet& modules) {
    std::vector<RobotSaveData*> touched{&robot};
    for (const ModuleType type : RobotSaveData::AllModuleSlotTypes) {
        const ModuleSaveData* wanted = FindByType(modules, type);
        const ModuleTemplateId* current = robot.TryGetAttachedModuleId(type);
        if (wanted ? current && *current == wanted->TemplateId() : !current) continue;

        if (current) robot.DetachModule(*current);
        if (!wanted) continue;
        RobotSaveData* other = player.Robots().DetachModule(wanted->TemplateId());
        if (other && !HasItem(touched, other)) touched.push_back(other);
        robot.AttachModule(*wanted->sharedData);
        player.PublishTaskUpdateData(ModuleEquipped{ToTask(type), ToTask(wanted->sharedData->rarity)});
    }
    ReturnInvalidArtifacts(player, touched);
}

void ReturnInvalidArtifacts(PlayerModel& player, const std::vector<RobotSaveData*>& robots) {
    bool hasReturned = false;
    for (RobotSaveData* robot : robots) hasReturned |= player.Artifacts().UnequipInvalidSlots(player.Config(), *robot);
    if (hasReturned) player.Publish(ArtifactInventoryChangedMessage());
}

} // namespace RobotModuleEquipUtils
} // namespace vettle
