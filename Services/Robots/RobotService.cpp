#include "Services/Robots/RobotService.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotAssembly.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Session/Incidents.h"
#include "Services/Utils/Chance.h"
#include "Services/Utils/Lists.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactActions.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerIncidents.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotMessages.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"

namespace vettle {

RobotService::RobotService(ModuleService& modules, AbilityService& abilities, ICustomAppStateManager& appState,
                           ProgressionEventHub& hub, BackendClient& backend)
    : _modules(modules), _abilities(abilities), _hub(hub), _backend(backend),
      _created(hub.Listen<&RobotService::OnRobotCreated>(*this)),
      _squadUpdated(hub.Listen<&RobotService::OnUpdateSquad>(*this)) {
    appState.onStateChanged.Add<&RobotService::OnStateChanged>(*this);
    // Subscribes here, so that the abilities are up to date before any screen handles the event.
    modules.onModuleRankUp.Add<&RobotService::OnModuleRankUp>(*this);
}

// Loading from the model

void RobotService::Initialize() {
    selectedRobots.clear();
    _robots.clear();
    UpdateFromModel();
    const List<Text> squad = FirstSquad();
    const auto first =
        std::ranges::find_if(squad, [this](const Text& id) { return GetRobotContainerById(id) != nullptr; });
    _currentRobotId = first == squad.end() ? Text("") : *first;
    onRobotsInitialized.Raise();
}

void RobotService::ReloadFromModel() {
    _modules.ReloadFromModel();
    Initialize();
    UpdateCurrentRobot(_currentRobotId);
}

void RobotService::ResetState() {
    selectedRobots.clear();
    _robots.clear();
    _currentRobotId = "";
}

void RobotService::OnStateChanged(ApplicationState state) {
    if (state != ApplicationState::Game) return;
    _modules.RefreshModulesSharedData(); // a new session has a new player model
    if (_robots.empty()) return;
    UpdateFromModel();
    onRobotsInitialized.Raise();
}

// Updates the existing robots instead of replacing them, because screens and battles hold them.
void RobotService::UpdateFromModel() {
    RobotContainers robots;
    for (const Owned<RobotSaveData>& saved : _backend.Player().Robots().robots) {
        RobotPtr robot = GetRobotContainerById(saved->id);
        if (robot) {
            const auto ability = robot->currentAbilityContainer; // the player may have chosen it in a battle
            robot->UpdateSubmodel(saved);
            Assemble(*robot);
            if (HasItem(robot->GetSkills(), ability)) robot->currentAbilityContainer = ability;
        } else {
            robot = MakeRobot(saved);
        }
        if (robot) robots.push_back(std::move(robot));
    }
    for (const RobotPtr& robot : std::exchange(_robots, robots)) {
        if (HasItem(robots, robot)) continue;
        ReportMissingRobot(robot->Id());
        Forget(robot);
    }
}

void RobotService::ReportMissingRobot(const Text& robotId) const {
    RobotDataNotFoundPlayerIncident incident;
    incident.robotId = robotId;
    ReportIncident(_hub, incident);
}

RobotService::RobotPtr RobotService::MakeRobot(const Ref<const RobotSaveData>& saved) const {
    auto skeleton = _modules.GetModuleContainerByTemplateId(saved->skeletonModuleId);
    if (!skeleton) {
        LogError(Format("robot {0} has the unknown skeleton {1}", saved->id, saved->skeletonModuleId));
        ReportMissingRobot(saved->id);
        return nullptr;
    }
    auto robot = std::make_shared<RobotContainer>(std::move(skeleton), saved);
    Assemble(*robot);
    return robot;
}

void RobotService::Assemble(RobotContainer& robot) const {
    const auto find = [this](const ModuleTemplateId& id) { return _modules.GetModuleContainerByTemplateId(id); };
    if (auto skeleton = find(robot.Data().skeletonModuleId)) robot.skeletonModule = std::move(skeleton);
    robot.modules = AssembleModules(robot.Data(), *robot.skeletonModule, _modules, find);
    UpdateAbilities(robot);
}

// The ability of the first module is used first, that of the skeleton last.
void RobotService::UpdateAbilities(RobotContainer& robot) const {
    ModuleContainers modules = robot.GetAllModules();
    std::ranges::rotate(modules, modules.begin() + 1);
    robot.UpdateSkills(AbilitiesOf(robot, modules));
}
AbilityContainers RobotService::GetRobotContainerAbilities(const RobotContainer& robot) const {
    return AbilitiesOf(robot, robot.GetAllModules());
}

// An unchanged ability keeps its object, because it may have a cooldown in a battle.
AbilityContainers RobotService::AbilitiesOf(const RobotContainer& robot, const ModuleContainers& modules) const {
    AbilityContainers known = robot.GetSkills();
    AbilityContainers abilities;
    for (const auto& module : modules) {
        const AbilityConfig* const config = module->SharedData().initialAbility.Get();
        if (!config) continue;
        const int rank = module->Data().rank;
        const auto same = std::ranges::find_if(
            known, [&](const auto& ability) { return &ability->Config() == config && ability->level == rank; });
        if (same == known.end()) {
            abilities.push_back(_abilities.GetAbilityContainerById(config->abilityId, rank));
        } else {
            abilities.push_back(*same);
            known.erase(same);
        }
    }
    return abilities;
}

void RobotService::OnModuleRankUp(const std::shared_ptr<const ModuleContainer>& module) {
    if (const RobotPtr robot = GetRobotContainerByAttachedModuleTemplateId(module->TemplateId()))
        UpdateAbilities(*robot);
}

// Queries

RobotContainers RobotService::GetRobotContainers() const {
    RobotContainers robots = _robots;
    std::ranges::stable_sort(robots, std::greater(), &RobotContainer::GetRarity);
    return robots;
}

RobotService::RobotPtr RobotService::GetRobotContainerById(const Text& id) const {
    const auto found = std::ranges::find(_robots, id, &RobotContainer::Id);
    return found == _robots.end() ? nullptr : *found;
}

RobotService::RobotPtr RobotService::GetRobotContainerByAttachedModuleTemplateId(const ModuleTemplateId& id) const {
    const auto wears = [&id](const RobotPtr& robot) { return !id.IsNull() && robot->Data().IsModuleAttached(id); };
    const auto found = std::ranges::find_if(_robots, wears);
    return found == _robots.end() ? nullptr : *found;
}
bool RobotService::IsModuleUsedRobot(const ModuleTemplateId& id) const {
    return GetRobotContainerByAttachedModuleTemplateId(id) != nullptr;
}
bool RobotService::IsModuleUsedExcludeCurrentRobot(const ModuleTemplateId& id) const {
    const RobotPtr robot = GetRobotContainerByAttachedModuleTemplateId(id);
    return robot && robot->Id() != _currentRobotId;
}
bool RobotService::IsModuleEquippedOnCurrentRobot(const ModuleTemplateId& id) const {
    const RobotPtr robot = GetRobotContainerByAttachedModuleTemplateId(id);
    return robot && robot->Id() == _currentRobotId;
}

// The current robot

List<Text> RobotService::FirstSquad() const {
    const SquadSaveData* const squad = _backend.Player().Squads().TryGetSquad(GameConfig::DefaultSquadIndex);
    return squad ? squad->robots : List<Text>();
}

void RobotService::SetCurrentRobot(const Text& id, RobotSwitchDirection direction) {
    _currentRobotId = id;
    onDefaultRobotChanged.Raise(GetCurrentRobotContainer(), direction);
}

void RobotService::ChangeCurrentRobotIndex(RobotSwitchDirection direction) {
    if (direction == RobotSwitchDirection::None || _robots.empty()) return;
    const List<Text> squad = FirstSquad();
    const int step = direction == RobotSwitchDirection::Next ? 1 : -1;
    int position = FindIndex(squad, [this](const Text& id) { return id == _currentRobotId; });
    RobotPtr next;
    for (int tries = 0; tries < squad.Size() && !next; ++tries) {
        position = Mod(position + step, squad.Size());
        next = GetRobotContainerById(squad[position]);
    }
    SetCurrentRobot(next ? next->Id() : Text(""), direction);
}

void RobotService::OnUpdateSquad(const UpdateSquadMessage& message) {
    if (message.squadIndex != GameConfig::DefaultSquadIndex) return;
    if (FirstSquad().Contains(message.robotId))
        UpdateCurrentRobot(message.robotId);
    else if (message.robotId == _currentRobotId)
        ChangeCurrentRobotIndex(RobotSwitchDirection::Next);
}

// Robots for the next battle

void RobotService::AddSelectRobot(RobotPtr robot, int index) {
    const bool isTaken = index >= 0 && index < static_cast<int>(selectedRobots.size());
    selectedRobots.insert(isTaken ? selectedRobots.begin() + index : selectedRobots.end(), std::move(robot));
}
void RobotService::RemoveSelectRobot(const Text& id) {
    const auto found = std::ranges::find(selectedRobots, id, &RobotContainer::Id);
    if (found != selectedRobots.end()) selectedRobots.erase(found);
}
List<ModuleTemplateId> RobotService::GetSelectedRobotSkeletonIds() const {
    List<ModuleTemplateId> ids = Empty;
    for (const RobotPtr& robot : selectedRobots)
        if (const ModuleTemplateId& id = robot->skeletonModule->TemplateId(); !ids.Contains(id)) ids.Add(id);
    return ids;
}

// Changes

Text RobotService::CreateRobotId() const {
    for (;;)
        if (Text id = GetRandomString(8); !_backend.Player().Robots().TryGetRobot(id)) return id;
}

// Returns a name that is easy to say. Robots share a name only if all names are in use.
Text RobotService::CreateRobotName() const {
    constexpr std::array<std::string_view, 48> kNames{
        "Biscuit", "Bolter", "Bumper",   "Buzzer",  "Clanker",  "Copper",  "Crank",   "Dustpan", "Dynamo", "Flywheel",
        "Gasket",  "Gizmo",  "Hammer",   "Hinge",   "Hubcap",   "Kettle",  "Lantern", "Marble",  "Mixer",  "Noodle",
        "Pepper",  "Piston", "Pocket",   "Puddle",  "Radiator", "Rattle",  "Rivet",   "Rusty",   "Socket", "Solder",
        "Sparky",  "Spring", "Sprocket", "Teapot",  "Thimble",  "Tincan",  "Tinker",  "Toaster", "Tumble", "Turbine",
        "Tweezer", "Vacuum", "Washer",   "Whistle", "Widget",   "Wingnut", "Wobble",  "Zipper"};
    std::vector<std::string_view> free(kNames.begin(), kNames.end());
    for (const RobotPtr& robot : _robots) std::erase(free, robot->Data().name.String());
    return Text(free.empty() ? GetRandomElement(kNames) : GetRandomElement(free));
}

ActionOutcome RobotService::TryCreateRobot(const ModuleTemplateId& skeletonId) {
    return _backend.ExecuteAction(CreateRobotAction(CreateRobotId(), CreateRobotName(), skeletonId));
}

void RobotService::OnRobotCreated(const RobotCreatedMessage& message) {
    const RobotPtr robot = MakeRobot(message.saveData);
    if (!robot) return;
    _robots.push_back(robot);
    _currentRobotId = robot->Id();
    onRobotCreated.Raise(robot);
}

ActionOutcome RobotService::TryRemoveRobot(const Text& id) {
    const RobotPtr robot = GetRobotContainerById(id);
    if (!robot) return ActionResult::RobotDoesntExist;
    const ActionOutcome outcome = _backend.ExecuteAction(RemoveRobotAction(id));
    if (outcome == ActionResult::Success) Forget(robot);
    return outcome;
}

void RobotService::Forget(const RobotPtr& robot) {
    std::erase(_robots, robot);
    std::erase(selectedRobots, robot);
    if (_robots.empty())
        UpdateCurrentRobot("");
    else if (robot->Id() == _currentRobotId)
        ChangeCurrentRobotIndex(RobotSwitchDirection::Next);
    onRobotRemoved.Raise(robot);
}

ActionOutcome RobotService::ExecuteChange(const Poly<PlayerActionRoot>& action, const RobotContainers& robots) {
    const ActionOutcome outcome = _backend.ExecuteAction(action);
    if (outcome != ActionResult::Success) return outcome;
    RobotContainers changed;
    for (const RobotPtr& robot : robots)
        if (robot && !HasItem(changed, robot)) changed.push_back(robot);
    for (const RobotPtr& robot : changed) Assemble(*robot);
    for (const RobotPtr& robot : changed) onRobotUpdated.Raise(robot);
    return outcome;
}

ActionOutcome RobotService::TryAttachModule(const ModuleContainer& module) {
    const RobotPtr robot = GetCurrentRobotContainer();
    const ModuleTemplateId id = module.TemplateId();
    if (module.Type() == ModuleType::Skeleton)
        return ExecuteChange(ChangeRobotSkeletonAction(_currentRobotId, id), {robot});
    return ExecuteChange(AttachModuleAction(_currentRobotId, id),
                         {robot, GetRobotContainerByAttachedModuleTemplateId(id)});
}

ActionOutcome RobotService::TryDetachModule(const ModuleTemplateId& id) {
    const RobotPtr robot = GetRobotContainerByAttachedModuleTemplateId(id);
    return robot ? ExecuteChange(DetachModuleAction(id), {robot}) : ActionResult::RobotDoesntExist;
}

ActionOutcome RobotService::TrySetRobotModules(const Text& robotId, const List<ModuleTemplateId>& moduleIds) {
    RobotContainers robots{GetRobotContainerById(robotId)};
    for (const ModuleTemplateId& id : moduleIds) robots.push_back(GetRobotContainerByAttachedModuleTemplateId(id));
    return ExecuteChange(SetRobotModulesAction(robotId, moduleIds), robots);
}

ActionOutcome RobotService::TryAttachArtifact(const ArtifactItem& artifact, const ModuleTemplateId& sourceSkeletonId) {
    const RobotPtr robot = GetCurrentRobotContainer();
    if (!robot) return ActionResult::RobotDoesntExist;
    return ExecuteChange(AttachArtifactAction(robot->Data().skeletonModuleId, artifact, sourceSkeletonId),
                         {GetRobotContainerByAttachedModuleTemplateId(sourceSkeletonId), robot});
}

ActionOutcome RobotService::TryDetachArtifact(ArtifactSlotType slot) {
    const RobotPtr robot = GetCurrentRobotContainer();
    if (!robot) return ActionResult::RobotDoesntExist;
    return ExecuteChange(DetachArtifactAction(robot->Data().skeletonModuleId, slot), {robot});
}

ActionOutcome RobotService::TryUpgradeArtifact(const ModuleTemplateId& skeletonId, ArtifactSlotType slot,
                                               const OrderedMap<Owned<ArtifactItem>, int>& spentArtifacts,
                                               const OrderedMap<SparePartBoxId, int>& spentBoxes) {
    return ExecuteChange(LevelUpArtifactAction(skeletonId, slot, spentArtifacts, spentBoxes),
                         {GetRobotContainerByAttachedModuleTemplateId(skeletonId)});
}

} // namespace vettle
