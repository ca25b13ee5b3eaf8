#include "Gameplay/Battles/Unit.h"

#include "Gameplay/Battles/Battle.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

MarkerType ToTargetUnitMarkerType(SkillType type) {
    switch (type) {
    case SkillType::Attack: return MarkerType::UnderAttack;
    case SkillType::Heal: return MarkerType::UnderHeal;
    case SkillType::Buff: return MarkerType::UnderBuff;
    default: return MarkerType::None;
    }
}

// Hit points

void UnitHp::Initialize(float hp) {
    _defaultHp = hp;
    _currentHp = hp;
    _unit.battle.Notify<&BattlePresentation::OnHpChanged>(_unit.shared_from_this(), HpChange::None, 0);
}

void UnitHp::Change(float hp, HpChange kind, float change) {
    _currentHp = hp;
    onChangeHp.Raise(change);
    _unit.battle.TeamOf(_unit.team).robotHpChanged.Raise(static_cast<int>(std::floor(change)));
    _unit.battle.Notify<&BattlePresentation::OnHpChanged>(_unit.shared_from_this(), kind, change);
}

float UnitHp::TakeDamage(float value) {
    if (_unit.GetState() == UnitState::Destroy) return 0;
    Change(std::max(_currentHp - value, 0.0f), HpChange::Damage, -value);
    if (IsDeath()) _unit.UpdateState(UnitState::ReadyForDestroy);
    return value;
}
void UnitHp::UpdateHp(float change) {
    Change(std::clamp(_currentHp + change, 0.0f, _defaultHp), change > 0 ? HpChange::Heal : HpChange::Damage, change);
    if (IsDeath()) _unit.UpdateState(UnitState::ReadyForDestroy);
}
float UnitHp::Heal(float value) {
    Change(std::min(_currentHp + value, _defaultHp), HpChange::Heal, value);
    _unit.battle.Notify<&BattlePresentation::OnHealed>(_unit.shared_from_this(), value);
    return value;
}
void UnitHp::Revive(float hp) {
    const float revived = std::clamp(hp, 1.0f, std::max(_defaultHp, 1.0f));
    Change(revived, HpChange::Heal, revived - _currentHp);
}

// The robot

Unit::Unit(UnitParameters parameters, Battle& battle)
    : id(std::move(parameters.id)), team(parameters.team), container(std::move(parameters.container)),
      enemy(parameters.enemy), size(parameters.size), initialPositionIndex(parameters.positionIndex),
      isBoss(battle.IsBoss(container->Id())), battle(battle), positionIndex(parameters.positionIndex),
      spawnPoint(parameters.spawnPoint), _wasInSquad(container->isInSquad),
      _squadBonusBefore(container->squadElementBonus) {
    container->FreezeModuleStats();
    for (const PassiveAbilityGrant& grant : container->GetPassiveAbilityGrants()) passives.Add(grant);
}

void Unit::Refresh() {
    onStateChanged.Raise(shared_from_this());
    battle.Notify<&BattlePresentation::OnStateChanged>(shared_from_this());
}

void Unit::MoveTo(int newPositionIndex, float newScale) {
    if (positionIndex == newPositionIndex && scale == newScale) return;
    positionIndex = newPositionIndex;
    scale = newScale;
    battle.Notify<&BattlePresentation::OnUnitMoved>(shared_from_this());
}

namespace {

// The marker that a state sets, if any. A destroyed robot accepts only states that are `isAllowedWhenDestroyed`.
struct StateRule {
    UnitState state;
    std::optional<MarkerType> marker = {};
    bool isAllowedWhenDestroyed = false;
};
constexpr std::array kStateRules{
    StateRule{UnitState::Idle, MarkerType::None},
    StateRule{UnitState::UnderAttack, MarkerType::UnderAttack},
    StateRule{UnitState::InBattleEffect},
    StateRule{UnitState::ChangePosition, MarkerType::Move},
    StateRule{UnitState::ReadyForDestroy},
    StateRule{UnitState::Destroy, MarkerType::None, true},
    StateRule{UnitState::Destroyed, {}, true},
    StateRule{UnitState::Obstacle, {}, true},
    StateRule{UnitState::ObstacleDestroy, {}, true},
    StateRule{UnitState::Active},
    StateRule{UnitState::Buff, MarkerType::UnderBuff},
    StateRule{UnitState::Heal, MarkerType::UnderHeal},
    StateRule{UnitState::Selected, MarkerType::Target},
};

} // namespace

bool Unit::IsUnavailableForAttack() const {
    return UnitState::Destroy <= _state && _state <= UnitState::ObstacleDestroy;
}

void Unit::UpdateState(UnitState state) {
    const auto rule = std::ranges::find(kStateRules, state, &StateRule::state);
    if (rule == kStateRules.end()) return;                                        // the other states have no effect
    if (state == UnitState::Idle && _state == UnitState::ReadyForDestroy) return; // only `Revive` brings the robot back
    if (IsUnavailableForAttack() && !rule->isAllowedWhenDestroyed) return;
    if (rule->marker && !(state == UnitState::Idle && _state == UnitState::InBattleEffect)) marker = *rule->marker;
    if (state == UnitState::ReadyForDestroy || state == UnitState::Destroy) isBarShown = false;
    _state = state;
    if (state == UnitState::Destroy) Release();
    Refresh();
}

void Unit::Revive(float newHp) {
    if (_state != UnitState::ReadyForDestroy) return;
    hp.Revive(newHp);
    _state = UnitState::Idle;
    marker = MarkerType::None;
    isBarShown = true;
    Refresh();
}

void Unit::Release() {
    if (std::exchange(_isReleased, true)) return;
    passives.Release();
    container->ResetBattleModifiers();
    container->UnfreezeModuleStats();
    container->isInSquad = _wasInSquad;
    container->squadElementBonus = _squadBonusBefore;
    container->ResetSkillsCooldown();
}

} // namespace vettle
