#include "Services/Robots/SquadService.h"

#include "Services/Events/ProgressionEventHub.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotMessages.h"
#include "SharedCode/Robots/SquadActions.h"
#include "SharedCode/Robots/SquadData.h"

namespace vettle {

SquadService::SquadService(RobotService& robots, ProgressionEventHub& hub, BackendClient& backend)
    : _robots(robots), _backend(backend) {
    // Subscribes here, so that robots are up to date before any screen handles the event.
    const auto update = [this](const auto&...) { UpdateSquadRobotsState(); };
    _subscriptions.push_back(robots.onRobotsInitialized.Listen(update));
    _subscriptions.push_back(robots.onRobotUpdated.Listen(update));
    _subscriptions.push_back(robots.onDefaultRobotChanged.Listen(update));
    _subscriptions.push_back(robots.onRobotRemoved.Listen(update));
    _subscriptions.push_back(hub.Listen<&SquadService::OnUpdateSquad>(*this));
}

const SquadSaveData* SquadService::FindSquad(int index) const { return _backend.Player().Squads().TryGetSquad(index); }

RobotContainers SquadService::GetSquadRobotContainers() const {
    RobotContainers robots;
    if (const SquadSaveData* const squad = FindSquad(GetActiveSquadIndex()))
        for (const Text& id : squad->robots)
            if (auto robot = _robots.GetRobotContainerById(id)) robots.push_back(std::move(robot));
    return robots;
}

bool SquadService::IsRobotInSquadById(const Text& robotId) const {
    const SquadSaveData* const squad = FindSquad(GetActiveSquadIndex());
    return squad && !robotId.IsEmpty() && squad->robots.Contains(robotId);
}

int SquadService::GetSquadRobotsCount(int squadIndex) const {
    const SquadSaveData* const squad = FindSquad(squadIndex);
    return squad ? static_cast<int>(std::ranges::count_if(squad->robots, std::not_fn(&Text::IsEmpty))) : 0;
}

std::optional<int> SquadService::TryGetFirstFreeSlotIndex(int squadIndex) const {
    const SquadSaveData* const squad = FindSquad(squadIndex);
    if (!squad) return 0;
    const auto free = std::ranges::find_if(squad->robots, &Text::IsEmpty);
    if (free == squad->robots.end()) return {};
    return static_cast<int>(free - squad->robots.begin());
}

ActionOutcome SquadService::AddRobotToSquad(const Text& robotId, int squadIndex, int slotIndex) {
    if (_backend.Player().Squads().squads.IsEmpty()) (void)_backend.ExecuteAction(AddSquadAction());
    return _backend.ExecuteAction(AddRobotToSquadAction(robotId, slotIndex, squadIndex));
}

ActionOutcome SquadService::RemoveRobotFromSquad(const Text& robotId, int squadIndex) {
    return _backend.ExecuteAction(RemoveRobotFromSquadAction(robotId, squadIndex));
}

// Robots are selected only in a battle's scene.
RobotContainers SquadService::GetTeam() const {
    return _robots.selectedRobots.empty() ? GetSquadRobotContainers() : _robots.selectedRobots;
}

Fix64 SquadService::GetSquadBonusWithPreview(const std::shared_ptr<RobotContainer>& preview,
                                             const RobotContainer* original) const {
    RobotContainers robots = GetTeam();
    if (original)
        std::erase_if(robots, [&](const auto& robot) {
            return robot->Id() == original->Id() || robot->skeletonModule == preview->skeletonModule;
        });
    for (const auto& module : preview->modules)
        for (std::shared_ptr<RobotContainer>& robot : robots)
            if (!module->IsDefault() && HasItem(robot->modules, module))
                robot = robot->GetNewRobotContainerWithoutModule(*module);
    robots.push_back(preview);
    return GetSquadPowerBonus(robots);
}

void SquadService::CopySquadMembership(const std::shared_ptr<RobotContainer>& preview,
                                       const RobotContainer& original) const {
    preview->isInSquad = original.isInSquad;
    preview->squadElementBonus = GetSquadBonusWithPreview(preview, &original);
}

void SquadService::OnUpdateSquad(const UpdateSquadMessage&) {
    UpdateSquadRobotsState();
    onSquadUpdated.Raise(GetActiveSquadIndex());
}

void SquadService::UpdateSquadRobotsState() {
    const RobotContainers team = GetTeam();
    const Fix64 bonus = GetSquadPowerBonus(team);
    for (const std::shared_ptr<RobotContainer>& robot : _robots.GetRobotContainers()) {
        robot->isInSquad = HasItem(team, robot);
        robot->squadElementBonus = robot->isInSquad ? bonus : Fix64();
    }
}

} // namespace vettle
