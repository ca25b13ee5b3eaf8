#include "Gameplay/Battles/BattleTaskReports.h"

#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/SkillExecution.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Tasks/BattleReports.h"
#include "SharedCode/Tasks/TaskConversions.h"

namespace vettle {
namespace {

TaskModuleType TaskTypeOf(const ModuleContainer* module) {
    return module && module->HasSharedData() ? ToTask(module->Type()) : TaskModuleType::Any;
}

// Rounds towards zero, and limits the result to the range of `int`.
int ToTaskAmount(float amount) {
    return static_cast<int>(std::clamp(static_cast<double>(amount), 0.0, double{std::numeric_limits<int>::max()}));
}

bool IsUnharmed(const UnitPtr& unit) {
    const float current = unit->hp.GetCurrentHp(), whole = unit->hp.GetDefaultHp();
    return std::abs(whole - current) <
           std::max(1e-6f * std::max(std::abs(whole), std::abs(current)), 8 * std::numeric_limits<float>::denorm_min());
}

} // namespace

void BattleTaskReports::Send(const Poly<PlayerActionRoot>& report) const {
    if (report) _unsent.push_back(report);
    if (!_battle.outside.IsConnected()) return;
    for (const Poly<PlayerActionRoot>& each : std::exchange(_unsent, {}))
        _battle.outside.TryExecute(each, "the battle's report to the tasks");
}

EnemyType BattleTaskReports::GetEnemyType(const Unit* unit) const {
    if (_battle.GetGameMode() == GameMode::Tournament) return EnemyType::Robot;
    return unit && unit->isBoss ? EnemyType::Boss : EnemyType::Any;
}

void BattleTaskReports::Reset() {
    _isHealWasUsed = false;
    _playerRobotsCount = RobotsCount::Any;
}

void BattleTaskReports::ReportBattleStarted() {
    const auto count = static_cast<int>(_battle.player.units.size());
    const bool isCounted = count >= 1 && count <= BattleTeam::MaxUnits;
    if (!isCounted) LogError(Format("Failed convert robots amount: {0} to RobotsCount for tasks", count));
    _playerRobotsCount = isCounted ? static_cast<RobotsCount>(count) : RobotsCount::Any;
    Send(ReportBattleStartedTaskUpdateDataAction(BattleStarted{_battle.GetGameMode()}));
}

Poly<PlayerActionRoot> BattleTaskReports::GetVictoryReport(BattleEndResult result, bool isBattleSkipped) const {
    if (result != BattleEndResult::Victory) return nullptr;
    const GameMode mode = _battle.GetGameMode();
    if (isBattleSkipped) return ReportBattleWonTaskUpdateDataAction(BattleWon{mode, RobotsCount::Any});
    ReportBattleWonTaskUpdateDataAction report(BattleWon{mode, _playerRobotsCount});
    if (_battle.player.GetDefeatedRobots().empty()) {
        report.battleWonWithNoRobotsLost = BattleWonWithNoRobotsLost{mode};
        if (std::ranges::all_of(_battle.player.units, IsUnharmed))
            report.battleWonWithAllRobotsFullHp = BattleWonWithAllRobotsFullHp{mode};
    }
    if (!_isHealWasUsed) report.battleWonWithNoHealUsed = BattleWonWithNoHealUsed{mode};
    return report;
}

void BattleTaskReports::ReportAbilityUsed(const BattleTeam& team, const AbilityConfig& ability, const Unit* target) {
    if (&team != &_battle.player) return;
    const GameMode mode = _battle.GetGameMode();
    ReportBattleAbilityUsedTaskUpdateDataAction report;
    if (ability.skillType == SkillType::Heal) {
        _isHealWasUsed = true;
        report.battleHealAbilityUsed = BattleHealAbilityUsed{mode};
    }
    if (ability.skillType == SkillType::Attack)
        report.battleAttackAbilityUsed = BattleAttackAbilityUsed{mode, GetEnemyType(target)};
    if (std::ranges::count(_battle.enemy->units, UnitState::ReadyForDestroy, &Unit::GetState) > 1)
        report.battleEnemiesKilledSimultaneously = BattleEnemiesKilledSimultaneously{mode};
    Send(report);
}

void BattleTaskReports::ReportAttackDamageDealt(const BattleTeam& team, const Unit& victim, const DamageResult& damage,
                                                const ModuleContainer* module) const {
    if (&team != &_battle.player) return;
    const GameMode mode = _battle.GetGameMode();
    const EnemyType enemy = GetEnemyType(&victim);
    const FinalDamageDetails& details = damage.finalDamage;
    ReportBattleDamageDealtTaskUpdateDataAction report(
        BattleDamageDealt{mode, enemy, TaskTypeOf(module), ToTaskAmount(details.totalDamage)});
    if (damage.isCrit)
        report.battleDamageDealtByCrit =
            BattleDamageDealtByCrit{mode, enemy, TaskTypeOf(module), ToTaskAmount(details.critDamage)};
    if (damage.elementType != ElementType::None && damage.elementBonusMultiplier > 1)
        report.battleDamageDealtByElement =
            BattleDamageDealtByElement{mode, enemy, ToTask(damage.elementType), ToTaskAmount(details.elementDamage)};
    Send(report);
}

void BattleTaskReports::ReportHPHealed(const BattleTeam& team, float amount, const ModuleContainer* module) const {
    if (&team == &_battle.player)
        Send(ReportBattleHPHealedTaskUpdateDataAction(
            BattleHPHealed{_battle.GetGameMode(), TaskTypeOf(module), ToTaskAmount(amount)}));
}

void BattleTaskReports::ReportEffects(const Unit& robot, const EffectResult& effects) const {
    const GameMode mode = _battle.GetGameMode();
    if (robot.team == Team::Player) {
        if (effects.healed > 0)
            Send(ReportBattleHPHealedTaskUpdateDataAction(
                BattleHPHealed{mode, TaskModuleType::Any, ToTaskAmount(effects.healed)}));
        return;
    }
    const float total = effects.TotalDamage();
    if (total <= 0) return;
    const EnemyType enemy = GetEnemyType(&robot);
    ReportBattleDamageDealtTaskUpdateDataAction report(
        BattleDamageDealt{mode, enemy, TaskModuleType::Any, ToTaskAmount(total)});
    BattleDamageDealtByEffects byEffects{mode, enemy, Empty};
    for (const auto& [effect, damage] : effects.damage)
        if (const auto type = ToTask(effect)) byEffects.effectsDamage[*type] = ToTaskAmount(damage);
    if (!byEffects.effectsDamage.IsEmpty()) report.battleDamageDealtByEffects = byEffects;
    Send(report);
}

void BattleTaskReports::OnRobotDestroyed(const Unit& unit) const {
    if (unit.team == Team::Enemy)
        Send(
            ReportBattleEnemyKilledTaskUpdateDataAction(BattleEnemyKilled{_battle.GetGameMode(), GetEnemyType(&unit)}));
}

} // namespace vettle
