#include "UI/Robots/RobotNotifications.h"

#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Robots/RobotModules.h"

namespace vettle {

bool IsAnyFreeModuleEquippable(const RobotContainer& robot, ModuleType type) {
    const PlayerModel& player = Services().backend.Player();
    return std::ranges::any_of(Services().modules.GetObtainedModuleContainersByType(type), [&](const auto& module) {
        return !Services().robots.IsModuleUsedRobot(module->TemplateId()) &&
               EnergyUtils::IsEnoughEnergyToEquip(player, robot.Data(), module->Data());
    });
}

bool IsUpgradeToMilestoneLevelPossible(const ModuleContainer& module) {
    const int level = module.GetLevelIndex();
    const ModuleMilestoneData* const milestone = module.TryGetNextMilestone();
    if (!milestone || level == Services().modules.GetModuleLevelLimit(module)) return false;
    std::vector<MetaResourcePrice> total; // one price for each resource
    for (int next = level; next < milestone->level; ++next) {
        if (!module.SharedData().HasLevelUpPrice(next)) return false;
        for (const MetaResourcePrice& price : module.SharedData().GetLevelUpPrice(next)) {
            const auto same =
                std::ranges::find_if(total, [&](const auto& other) { return *other.resource == *price.resource; });
            if (same == total.end())
                total.push_back(price);
            else
                same->amount += price.amount;
        }
    }
    return std::ranges::all_of(total, [](const auto& price) { return price.IsEnough(Services().backend.Player()); });
}

bool IsRankUpgradePossibleForModule(const ModuleContainer& module) {
    const ModuleService& modules = Services().modules;
    return modules.IsEnoughBlueprintsToRankUp(module) && !modules.IsMaxRankReached(module);
}

bool IsNotificationNeededForModule(const RobotContainer& robot, const ModuleContainer& module) {
    if (module.IsDefault()) return IsAnyFreeModuleEquippable(robot, module.Type());
    return IsUpgradeToMilestoneLevelPossible(module) || IsRankUpgradePossibleForModule(module);
}

bool IsNotificationNeededForRobot(const RobotContainer& robot) {
    return std::ranges::any_of(robot.GetAllModules(),
                               [&](const auto& module) { return IsNotificationNeededForModule(robot, *module); });
}

bool IsAnySlotFillable(const RobotContainer& robot) {
    return std::ranges::any_of(robot.modules, [&](const auto& module) {
        return module->IsDefault() && IsAnyFreeModuleEquippable(robot, module->Type());
    });
}

} // namespace vettle
