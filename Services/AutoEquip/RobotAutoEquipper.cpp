#include "Services/AutoEquip/RobotAutoEquipper.h"

#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotAssembly.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

// Empty if there is no player or no robot.
static std::optional<AutoEquipRequest> CreateRequest(const RobotService& robots, const ModuleService& modules,
                                                     const BackendClient& backend,
                                                     const AutoEquipSearchOptions& options) {
    const PlayerModel* const player = backend.PlayerUnchecked();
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

// A copy of the robot with these modules. Its artifacts and squad count as well.
static std::shared_ptr<RobotContainer> CreatePreviewWith(const List<ModuleTemplateId>& ids, const RobotContainer& robot,
                                                         const ModuleService& modules, const SquadService& squads) {
    const auto find = [&modules](const ModuleTemplateId& id) { return modules.GetModuleContainerByTemplateId(id); };
    RobotSaveData saved = robot.Data();
    for (const auto& module : robot.modules) saved.DetachModule(module->TemplateId());
    for (const ModuleTemplateId& id : ids) saved.AttachModule(find(id)->SharedData());
    const auto preview = std::make_shared<RobotContainer>(robot.skeletonModule, Owned<RobotSaveData>(std::move(saved)));
    preview->modules = AssembleModules(preview->Data(), *robot.skeletonModule, modules, find);
    squads.CopySquadMembership(preview, robot);
    return preview;
}

// The search ignores artifacts and the squad. With them, replacing single modules can make the robot stronger still.
static void ReplaceWithStrongerModules(List<ModuleTemplateId>& worn, const std::vector<ModuleTemplateId>& candidates,
                                       const RobotContainer& robot, const ModuleService& modules,
                                       const SquadService& squads) {
    const auto typeOf = [&modules](const ModuleTemplateId& id) {
        return modules.GetModuleContainerByTemplateId(id)->Type();
    };
    auto power = CreatePreviewWith(worn, robot, modules, squads)->GetTotalPower();
    for (bool isStronger = true; std::exchange(isStronger, false);)
        for (const ModuleTemplateId& candidate : candidates) {
            if (worn.Contains(candidate)) continue;
            List<ModuleTemplateId> other = Empty;
            for (const ModuleTemplateId& id : worn)
                if (typeOf(id) != typeOf(candidate)) other.Add(id);
            other.Add(candidate);
            const auto preview = CreatePreviewWith(other, robot, modules, squads);
            if (preview->ExceedsEnergy() || preview->GetTotalPower() <= power) continue;
            power = preview->GetTotalPower();
            worn = std::move(other);
            isStronger = true;
        }
}

Task<RobotAutoEquipResult> AutoEquipCurrentRobotAsync(ByWaiter, RobotService& robots, const ModuleService& modules,
                                                      const SquadService& squads, const BackendClient& backend,
                                                      AutoEquipSearchOptions searchOptions,
                                                      AutoEquipExecutionOptions executionOptions) {
    const Text robotId = robots.GetCurrentRobotId(); // the player may select another robot during the search
    std::optional<AutoEquipRequest> request = CreateRequest(robots, modules, backend, searchOptions);
    if (!request) co_return {RobotAutoEquipStatus::Failed, {}, ActionResult::RobotDoesntExist};

    List<ModuleTemplateId> best = Empty;
    for (const ModuleTemplateId& id : request->currentModuleIds) best.Add(id);
    std::vector<ModuleTemplateId> candidates;
    for (const ModuleSaveData& module : request->candidates)
        if (HasItem(kAutoEquipSlots, module.Type())) candidates.push_back(module.TemplateId());
    const AutoEquipOutcome outcome = co_await RunAutoEquipAsync({}, std::move(*request), executionOptions);
    if (outcome.status == AutoEquipStatus::NoCandidates) co_return {RobotAutoEquipStatus::NoCandidates, outcome};
    if (outcome.status == AutoEquipStatus::Improved) {
        best = Empty;
        for (const ModuleTemplateId& id : *outcome.bestModuleIds)
            if (!id.IsNull()) best.Add(id);
    }
    if (const auto robot = robots.GetRobotContainerById(robotId)) {
        ReplaceWithStrongerModules(best, candidates, *robot, modules, squads);
        const auto preview = CreatePreviewWith(best, *robot, modules, squads);
        if (preview->GetTotalPower() <= robot->GetTotalPower()) co_return {RobotAutoEquipStatus::NotImproved, outcome};
    }
    const ActionOutcome answer = robots.TrySetRobotModules(robotId, best);
    const bool isApplied = answer == ActionResult::Success;
    co_return {isApplied ? RobotAutoEquipStatus::Applied : RobotAutoEquipStatus::Failed, outcome, answer};
}

} // namespace vettle
