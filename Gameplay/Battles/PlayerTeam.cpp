#include "Gameplay/Battles/PlayerTeam.h"

#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Robots/RobotService.h"
#include "SharedCode/Abilities/AbilityConfigs.h"

namespace vettle {

constexpr std::array kRobotSizes{0.9f, 0.8f, 0.7f}; // by slot; robots at the back are farther away

PlayerTeam::PlayerTeam(Battle& battle)
    : BattleTeam(battle, Team::Player),
      _selection(battle.events.On<EventType::OnSelectUnit>().Listen<&PlayerTeam::OnSelectUnit>(*this)) {}

// Choice of robots

void PlayerTeam::OnSelectUnit(const EventType::OnSelectUnit& selection) {
    if (!selection.state) return RemoveSelected(selection.id, selection.keepPositions);
    if (selection.index < 0 || selection.index >= MaxUnits)
        return LogError(Format("there is no slot {0} for robot {1}", selection.index, selection.id));
    SpawnUnit(selection);
}

std::shared_ptr<RobotContainer> PlayerTeam::FindRobot(const Text& id) const {
    const auto robot =
        std::ranges::find_if(battle.selectedRobots, [&](const auto& other) { return other->Id() == id; });
    if (robot != battle.selectedRobots.end()) return *robot;
    return battle.outside.robots ? battle.outside.robots->GetRobotContainerById(id) : nullptr;
}

void PlayerTeam::SpawnUnit(const EventType::OnSelectUnit& selection) {
    const auto robot = FindRobot(selection.id);
    if (!robot) return;
    const auto unit = std::make_shared<Unit>(UnitParameters{.id = selection.id,
                                                            .team = Team::Player,
                                                            .container = robot,
                                                            .positionIndex = selection.index,
                                                            .spawnPoint = selection.index},
                                             battle);
    const auto index = static_cast<std::size_t>(selection.index);
    unit->scale = kRobotSizes.at(index);
    unit->isBarShown = battle.IsBattleStarted();
    units.insert(units.begin() + static_cast<std::ptrdiff_t>(std::min(index, units.size())), unit);
    slots.at(index) = unit;
    battle.Notify<&BattlePresentation::OnUnitSpawned>(unit);
    unit->hp.Initialize(static_cast<float>(robot->GetTotalHp()));
    RaiseUnitsUpdated();
}

void PlayerTeam::RemoveSelected(const Text& id, bool keepPositions) {
    if (const UnitPtr unit = FindUnit(id)) {
        std::erase_if(battle.selectedRobots, [&](const auto& robot) { return robot->Id() == id; });
        RemoveUnit(unit);
    }
    ResetSlot(id);
    if (!keepPositions) UpdateRobotPositions();
    RaiseUnitsUpdated();
}

void PlayerTeam::ResetSlot(const Text& id) {
    for (UnitPtr& slot : slots)
        if (slot && slot->id == id) slot = nullptr;
}

void PlayerTeam::UpdateRobotPositions() {
    slots = {};
    for (std::size_t i = 0; i < units.size() && i < slots.size(); ++i) {
        slots[i] = units[i];
        units[i]->spawnPoint = static_cast<int>(i);
        units[i]->MoveTo(static_cast<int>(i), kRobotSizes[i]);
    }
}

void PlayerTeam::ApplyElementBonus() const { ApplyElementBonusAndGetPower(battle.selectedRobots); }
int PlayerTeam::GetTeamPower() const { return ApplyElementBonusAndGetPower(battle.selectedRobots); }

// The fight

void PlayerTeam::OnSpawnRobots() {
    _defeatedRobots.clear(); // from an earlier fight in the same scene
    BattleTeam::OnSpawnRobots();
}

void PlayerTeam::Turn(const UnitPtr& robot, bool isAutoMove) {
    BattleTeam::Turn(robot, isAutoMove);
    battle.isCanTakeAction = true;
    ResetAbilitySelection();
    battle.events.Raise(EventType::OnSkillUpdate{.state = true, .isAutoMove = isAutoMove});
}

void PlayerTeam::SkipTurn() {
    ResetRobotsStates();
    battle.Notify<&BattlePresentation::OnTurnSkipped>(currentRobot);
    battle.events.Raise(EventType::OnSkillUpdate{.state = false});
    BattleTeam::SkipTurn();
}

void PlayerTeam::ResetAbilitySelection() {
    if (ability && currentRobot) battle.Notify<&BattlePresentation::OnAbilityPrepared>(currentRobot, nullptr);
    ability = nullptr;
    victimUnits.clear();
    ResetRobotsStates();
}

void PlayerTeam::ResetRobotsStates() {
    for (const UnitPtr& unit : Units(units))
        if (unit == currentRobot)
            unit->UpdateAvailableMarker(MarkerType::None);
        else
            unit->UpdateState(UnitState::Idle);
    for (const UnitPtr& unit : Units(Opponent().units)) unit->UpdateState(UnitState::Idle);
}
void PlayerTeam::ResetElementsWeakness() {
    for (const BattleTeam* team : {&Opponent(), static_cast<BattleTeam*>(this)})
        for (const UnitPtr& unit : team->units) unit->UpdateElementWeaknessState(false);
}

void PlayerTeam::OnUserSkillSelected(const AbilityPtr& selected) {
    victimUnits.clear();
    ResetRobotsStates();
    ability = selected;
    currentRobot->container->currentAbilityContainer = selected;
    battle.Notify<&BattlePresentation::OnAbilityPrepared>(currentRobot, selected);
    Opponent().HandleOpponentAbilitySelected(*currentRobot, *selected);
    switch (selected->Config().skillType) {
    case SkillType::Heal:
        for (const UnitPtr& unit : Units(units)) unit->UpdateState(UnitState::Heal);
        break;
    case SkillType::Buff: currentRobot->UpdateState(UnitState::Buff); break;
    default: break;
    }
}

bool PlayerTeam::OnRobotClick(const UnitPtr& unit) {
    if (!battle.IsPlayersTurn() || battle.IsEffectInAction() || battle.isSkillUseInProgress || !ability) return false;
    const bool isAttack = ability->Config().skillType == SkillType::Attack;
    const bool isOffered = unit->GetState() == UnitState::Buff || unit->GetState() == UnitState::Heal;
    if (isAttack ? unit->team != Team::Enemy || unit->IsUnavailableForAttack() : !isOffered) return false;
    battle.events.Raise(EventType::OnSkillUpdate{.state = false});
    ResetElementsWeakness();
    for (const UnitPtr& other : Units(battle.TeamOf(unit->team).units))
        if (other != unit && !ability->IsSplash()) other->UpdateState(UnitState::Idle);
    StartExecutingCurrentAbilityOnTarget(unit, false);
    return true;
}

// Defeat

void PlayerTeam::RemoveDefeated(const UnitPtr& unit) {
    if (!HasItem(_defeatedRobots, unit)) _defeatedRobots.push_back(unit);
    ResetSlot(unit->id);
    RemoveUnit(unit);
}
void PlayerTeam::RefreshUnits() {
    for (const UnitPtr& unit : Units(units))
        if (unit->GetState() == UnitState::Destroy) RemoveDefeated(unit);
}
void PlayerTeam::RemoveDestroyed(const UnitPtr& unit) {
    if (!HasItem(units, unit)) return;
    RemoveDefeated(unit);
    for (std::size_t i = 0; i < units.size(); ++i) units[i]->positionIndex = static_cast<int>(i);
    RaiseUnitsUpdated();
}
bool PlayerTeam::IsDefeated() const { return std::ranges::all_of(units, &Unit::IsUnavailableForAttack); }

void PlayerTeam::Reset() { slots = {}; }

} // namespace vettle
