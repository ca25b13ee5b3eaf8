// Nodes that remove robots and modules, or wait for a module.
#include "Features/Tutorial/TutorialNodes.h"
#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Robots/RobotActions.h"

namespace vettle {

static void DetachModules(const ModuleContainers& modules) {
    for (const auto& module : modules) (void)Services().robots.TryDetachModule(module->TemplateId());
}

struct UnitRemoveNode {
    bool removeAll = false;
    bool leaveOnlyOne = false; // ignored if `removeAll` is set
    bool deAttachModules = false;

    static void Describe(Record<UnitRemoveNode>& record);
};
VETTLE_DESCRIBE(UnitRemoveNode, removeAll, leaveOnlyOne, deAttachModules);
static void Run(TutorialNode& node, const UnitRemoveNode& removal) {
    GameServices& services = Services();
    const RobotContainers robots = services.robots.GetRobotContainers();
    if (robots.empty()) return node.Complete();
    if (removal.deAttachModules) DetachModules(services.modules.GetObtainedModuleContainers());
    if (removal.removeAll)
        for (const auto& robot : robots) {
            (void)services.robots.TryRemoveRobot(robot->Id());
            (void)services.squads.RemoveRobotFromSquad(robot->Id(), services.squads.GetActiveSquadIndex());
        }
    else if (removal.leaveOnlyOne)
        (void)services.backend.ExecuteAction(RemoveAllRobotsAction(true));
    else
        (void)services.robots.TryRemoveRobot(services.robots.GetCurrentRobotId());
    services.robots.Initialize(); // refreshes every view of the robots
    node.Complete();
}

struct ModuleRemoveNode {
    List<Text> modulesTemplateIdExceptions;

    static void Describe(Record<ModuleRemoveNode>& record);
};
VETTLE_DESCRIBE(ModuleRemoveNode, modulesTemplateIdExceptions);
static void Run(TutorialNode& node, const ModuleRemoveNode& removal) {
    ModuleContainers removed = Services().modules.GetObtainedModuleContainers();
    std::erase_if(removed, [&](const auto& module) {
        return removal.modulesTemplateIdExceptions.Contains(module->TemplateId().AsText());
    });
    DetachModules(removed);
    List<ModuleTemplateId> ids;
    for (const auto& module : removed) ids.Add(module->TemplateId());
    (void)Services().backend.ExecuteAction(DeleteModulesAction(ids));
    Services().robots.ReloadFromModel();
    node.Complete();
}

struct ModuleLoaded { // waits until the player owns the module
    Text moduleTemplateId;

    static void Describe(Record<ModuleLoaded>& record);
};
VETTLE_DESCRIBE(ModuleLoaded, moduleTemplateId);
static void Run(TutorialNode& node, const ModuleLoaded& waiting) {
    const ModuleTemplateId wanted(waiting.moduleTemplateId);
    const ModuleContainers modules = Services().modules.GetObtainedModuleContainers();
    node.isCompleted = HasItem(modules, wanted, &ModuleContainer::TemplateId);
    node.scope.Add(Services().modules.onModuleLoaded.Listen([&node, wanted](const ModuleTemplateId& loaded) {
        if (loaded == wanted) node.Complete();
    }));
}

NodeClasses RobotNodes() {
    return {NodeClass::Of<UnitRemoveNode>(), NodeClass::Of<ModuleRemoveNode>(), NodeClass::Of<ModuleLoaded>()};
}

} // namespace vettle
