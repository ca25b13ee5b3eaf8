#include "Gameplay/Battles/BattleTeam.h"

#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

const RecordedMoveData* TeamMovesData::TryGetRecordedMoveData(const Text& targetId) const {
    const auto move = _recordedMoves.find(targetId);
    return move == _recordedMoves.end() ? nullptr : &move->second;
}

// Positions

BattleTeam& BattleTeam::Opponent() const { return battle.TeamOf(side == Team::Player ? Team::Enemy : Team::Player); }

UnitPtr BattleTeam::FindUnit(const Text& id) const {
    const auto unit = std::ranges::find(units, id, &Unit::id);
    return unit == units.end() ? nullptr : *unit;
}
int BattleTeam::GetRobotIndex(const Unit& unit) const {
    const auto found = std::ranges::find(units, &unit, &UnitPtr::get);
    return found == units.end() ? 0 : static_cast<int>(found - units.begin());
}
Units BattleTeam::GetNeighborByDistance(int index, int distance) const {
    Units neighbors;
    for (int i = 0; i < std::ssize(units); ++i)
        if (std::abs(index - i) <= distance) neighbors.push_back(units[static_cast<std::size_t>(i)]);
    return neighbors;
}

void BattleTeam::RaiseUnitsUpdated() const { battle.events.Raise(EventType::OnUnitsUpdated{units, side}); }
void BattleTeam::RemoveUnit(const UnitPtr& unit) {
    unit->Release();
    battle.Notify<&BattlePresentation::OnUnitGone>(UnitPtr(unit));
    std::erase(units, UnitPtr(unit));
}

void BattleTeam::RemoveAll() {
    const bool hasUnits = !units.empty();
    for (const UnitPtr& unit : Units(units)) RemoveUnit(unit);
    currentRobot = selectedUnit = nullptr;
    ability = nullptr;
    victimUnits.clear();
    if (hasUnits) RaiseUnitsUpdated();
}

// Health and power

void BattleTeam::RefreshUnitsHealth() {
    for (const UnitPtr& unit : units) unit->hp.Initialize(static_cast<float>(unit->container->GetTotalHp()));
}
void BattleTeam::RememberInitialParams() {
    _initialHp = 0;
    for (const UnitPtr& unit : units) _initialHp += unit->hp.GetDefaultHp();
    initialPower = GetTeamPower();
}
float BattleTeam::GetHpPercentLeft() const {
    float left = 0;
    for (const UnitPtr& unit : units) left += unit->hp.GetCurrentHp();
    return left / _initialHp;
}

int BattleTeam::ApplyElementBonusAndGetPower(const RobotContainers& squad) const {
    ApplySquadBonus(squad);
    int power = 0;
    for (const UnitPtr& unit : units) power += unit->container->GetTotalPower();
    return power;
}

std::string BattleTeam::GetRobotAnalyticsDescription(const Unit* unit) const {
    return unit ? std::to_string(unit->initialPositionIndex + 1) : "";
}

// Turns

void BattleTeam::OnSpawnRobots() {
    for (const UnitPtr& unit : units) unit->UpdateProgressBarState(true);
}
void BattleTeam::Turn(const UnitPtr& robot, bool) {
    currentRobot = robot;
    movesData.Clear();
}
void BattleTeam::SkipTurn() { battle.UpdateState(FightState::EndTurn); }

// Abilities

Units BattleTeam::SelectVictims(const UnitPtr& target) const {
    Units victims{target};
    if (ability->IsSplash())
        for (const UnitPtr& unit : battle.TeamOf(target->team).units)
            if (unit != target) victims.push_back(unit);
    return victims;
}

void BattleTeam::StartExecutingAbilityOnTarget(const UnitPtr& robot, const AbilityPtr& chosen, const UnitPtr& target) {
    if (currentRobot && currentRobot != robot)
        LogError(Format("Trying to start ability execution on robot {0}, different from current robot {1}", robot->id,
                        currentRobot->id));
    currentRobot = robot;
    ability = chosen;
    StartExecutingCurrentAbilityOnTarget(target, true);
}

void BattleTeam::StartExecutingCurrentAbilityOnTarget(const UnitPtr& target, bool isAnnounced) {
    victimUnits = SelectVictims(target);
    selectedUnit = target;
    battle.isCanTakeAction = false;
    battle.UseAbility(*this, isAnnounced);
}

void BattleTeam::StartExecutingAttackAbilityWithFixedTargets(const UnitPtr& robot, const AbilityPtr& chosen,
                                                             Units victims) {
    currentRobot = robot;
    ability = chosen;
    victimUnits = std::move(victims);
    selectedUnit = victimUnits.empty() ? nullptr : victimUnits.front();
    if (selectedUnit)
        for (const UnitPtr& unit : SelectVictims(selectedUnit))
            if (!HasItem(victimUnits, unit)) victimUnits.push_back(unit);
    battle.UseAbility(*this, true);
}

} // namespace vettle
