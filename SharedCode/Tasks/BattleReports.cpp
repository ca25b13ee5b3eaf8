#include "SharedCode/Tasks/BattleReports.h"

#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

template <class Fact> static void PublishOne(PlayerModel& player, const Fact& fact) {
    player.PublishTaskUpdateData(fact);
}
template <class Fact> static void PublishOne(PlayerModel& player, const std::optional<Fact>& fact) {
    if (fact) player.PublishTaskUpdateData(*fact);
}
template <class... Facts> static ActionOutcome Report(PlayerModel& player, bool commit, const Facts&... facts) {
    if (commit) (PublishOne(player, facts), ...);
    return ActionResult::Success;
}

ActionOutcome TriggerTaskUpdateDataCheatAction::Execute(PlayerModel& player, bool commit) const {
    return Report(player, commit, battleAttack, battleStarted, battleWon);
}

void TriggerTaskUpdateDataCheatAction::Describe(Record<TriggerTaskUpdateDataCheatAction>& record) {
    record.Code(600);
    record.Member(1, "BattleAttack", &TriggerTaskUpdateDataCheatAction::battleAttack);
    record.Member(2, "BattleStarted", &TriggerTaskUpdateDataCheatAction::battleStarted);
    record.Member(3, "BattleWon", &TriggerTaskUpdateDataCheatAction::battleWon);
}

ActionOutcome ReportBattleStartedTaskUpdateDataAction::Execute(PlayerModel& player, bool commit) const {
    return Report(player, commit, battleStarted, BattleResetInOneBattleProgress{});
}

void ReportBattleStartedTaskUpdateDataAction::Describe(Record<ReportBattleStartedTaskUpdateDataAction>& record) {
    record.Code(601);
    record.Member(1, "_battleStarted", &ReportBattleStartedTaskUpdateDataAction::battleStarted);
}

ActionOutcome ReportBattleWonTaskUpdateDataAction::Execute(PlayerModel& player, bool commit) const {
    return Report(player, commit, battleWon, battleWonWithAllRobotsFullHp, battleWonWithNoHealUsed,
                  battleWonWithNoRobotsLost);
}

void ReportBattleWonTaskUpdateDataAction::Describe(Record<ReportBattleWonTaskUpdateDataAction>& record) {
    record.Code(602);
    record.Member(1, "BattleWonWithAllRobotsFullHp",
                  &ReportBattleWonTaskUpdateDataAction::battleWonWithAllRobotsFullHp);
    record.Member(2, "BattleWonWithNoHealUsed", &ReportBattleWonTaskUpdateDataAction::battleWonWithNoHealUsed);
    record.Member(3, "BattleWonWithNoRobotsLost", &ReportBattleWonTaskUpdateDataAction::battleWonWithNoRobotsLost);
    record.Member(4, "_battleWon", &ReportBattleWonTaskUpdateDataAction::battleWon);
}

ActionOutcome ReportBattleAbilityUsedTaskUpdateDataAction::Execute(PlayerModel& player, bool commit) const {
    return Report(player, commit, battleAttackAbilityUsed, battleHealAbilityUsed, battleEnemiesKilledSimultaneously);
}

void ReportBattleAbilityUsedTaskUpdateDataAction::Describe(
    Record<ReportBattleAbilityUsedTaskUpdateDataAction>& record) {
    record.Code(603);
    record.Member(1, "BattleAttackAbilityUsed", &ReportBattleAbilityUsedTaskUpdateDataAction::battleAttackAbilityUsed);
    record.Member(2, "BattleHealAbilityUsed", &ReportBattleAbilityUsedTaskUpdateDataAction::battleHealAbilityUsed);
    record.Member(3, "BattleEnemiesKilledSimultaneously",
                  &ReportBattleAbilityUsedTaskUpdateDataAction::battleEnemiesKilledSimultaneously);
}

ActionOutcome ReportBattleEnemyKilledTaskUpdateDataAction::Execute(PlayerModel& player, bool commit) const {
    return Report(player, commit, battleEnemyKilled);
}

void ReportBattleEnemyKilledTaskUpdateDataAction::Describe(
    Record<ReportBattleEnemyKilledTaskUpdateDataAction>& record) {
    record.Code(604);
    record.Member(1, "_battleEnemyKilled", &ReportBattleEnemyKilledTaskUpdateDataAction::battleEnemyKilled);
}

ActionOutcome ReportBattleDamageDealtTaskUpdateDataAction::Execute(PlayerModel& player, bool commit) const {
    return Report(player, commit, battleDamageDealt, battleDamageDealtByCrit, battleDamageDealtByElement,
                  battleDamageDealtByEffects);
}

void ReportBattleDamageDealtTaskUpdateDataAction::Describe(
    Record<ReportBattleDamageDealtTaskUpdateDataAction>& record) {
    record.Code(605);
    record.Member(1, "BattleDamageDealtByCrit", &ReportBattleDamageDealtTaskUpdateDataAction::battleDamageDealtByCrit);
    record.Member(2, "BattleDamageDealtByElement",
                  &ReportBattleDamageDealtTaskUpdateDataAction::battleDamageDealtByElement);
    record.Member(3, "BattleDamageDealtByEffects",
                  &ReportBattleDamageDealtTaskUpdateDataAction::battleDamageDealtByEffects);
    record.Member(4, "_battleDamageDealt", &ReportBattleDamageDealtTaskUpdateDataAction::battleDamageDealt);
}

ActionOutcome ReportBattleHPHealedTaskUpdateDataAction::Execute(PlayerModel& player, bool commit) const {
    return Report(player, commit, battleHPHealed);
}

void ReportBattleHPHealedTaskUpdateDataAction::Describe(Record<ReportBattleHPHealedTaskUpdateDataAction>& record) {
    record.Code(606);
    record.Member(1, "_battleHPHealed", &ReportBattleHPHealedTaskUpdateDataAction::battleHPHealed);
}

ClassesOfFeature TaskClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<TriggerTaskUpdateDataCheatAction>(),
        Coded<ReportBattleStartedTaskUpdateDataAction>(),
        Coded<ReportBattleWonTaskUpdateDataAction>(),
        Coded<ReportBattleAbilityUsedTaskUpdateDataAction>(),
        Coded<ReportBattleEnemyKilledTaskUpdateDataAction>(),
        Coded<ReportBattleDamageDealtTaskUpdateDataAction>(),
        Coded<ReportBattleHPHealedTaskUpdateDataAction>(),
    };
    return kClasses;
}

} // namespace vettle
