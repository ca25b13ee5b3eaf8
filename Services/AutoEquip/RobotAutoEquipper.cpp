#include "Services/AutoEquip/RobotAutoEquipper.h"

#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Inventory/InventoryData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

// None without a player or without a robot.
static std::optional<AutoEquipRequest> CreateRequest(const RobotService& robots, const ModuleService& modules,
                                                     const BackendClient& backend,
                                                     const AutoEquipSearchOptions& options) {
    PlayerModel* const player = backend.PlayerUnchecked();
    const auto robot = robots.GetCurrentRobotContainer();
    if (!player || !player->ActiveConfig() || !robot) return std::nullopt;

    AutoEquipRequest request{.skeleton = robot->skeletonModule->Data(),
                             .config = std::static_pointer_cast<const SharedGameConfig>(player->ActiveConfig()),
                             .searchOptions = options};
    for (const Owned<ModuleSaveData>& module : player->Inventory().modules)
        if (options.includeModulesOfOtherRobots || !modules.IsModuleUsedByOtherRobot(module->TemplateId(), robot->Id()))
            request.candidates.push_back(*module);
    for (const ModuleType type : kAutoEquipSlots)
        if (const ModuleTemplateId* const worn = robot->Data().TryGetAttachedModuleId(type))
            request.currentModuleIds.push_back(*worn);
    return request;
}

Task<RobotAutoEquipResult> AutoEquipCurrentRobotAsync(ByWaiter, RobotService& robots, const ModuleService& modules,
                                                      const BackendClient& backend,
                                                      AutoEquipSearchOptions searchOptions,
                                                      AutoEquipExecutionOptions executionOptions) {
    const Text robotId = robots.GetCurrentRobotId(); // he may look at another one by the end of the search
    std::optional<AutoEquipRequest> request = CreateRequest(robots, modules, backend, searchOptions);
    if (!request) co_return {RobotAutoEquipStatus::Failed, {}};

    const AutoEquipOutcome outcome = co_await RunAutoEquipAsync({}, std::move(*request), executionOptions);
    if (outcome.status == AutoEquipStatus::NotImproved) co_return {RobotAutoEquipStatus::NotImproved, outcome};
    if (outcome.status == AutoEquipStatus::NoCandidates) co_return {RobotAutoEquipStatus::NoCandidates, outcome};

    List<ModuleTemplateId> best = Empty;
    for (const ModuleTemplateId& id : *outcome.bestModuleIds)
        if (!id.IsNull()) best.Add(id);
    const bool isApplied = robots.TrySetRobotModules(robotId, best);
    co_return {isApplied ? RobotAutoEquipStatus::Applied : RobotAutoEquipStatus::Failed, outcome};
}

} // namespace vettle
