// Battles run on the client, so the client reports the facts that tasks count. The numbers are not checked.
#pragma once

#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

struct TriggerTaskUpdateDataCheatAction : CheatAction {
    std::optional<BattleAttack> battleAttack;
    std::optional<BattleStarted> battleStarted;
    std::optional<BattleWon> battleWon;

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<TriggerTaskUpdateDataCheatAction>& record);
};

struct ReportBattleStartedTaskUpdateDataAction : PlayerAction {
    BattleStarted battleStarted;

    ReportBattleStartedTaskUpdateDataAction() = default;
    explicit ReportBattleStartedTaskUpdateDataAction(BattleStarted battleStarted)
        : battleStarted(std::move(battleStarted)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ReportBattleStartedTaskUpdateDataAction>& record);
};

struct ReportBattleWonTaskUpdateDataAction : PlayerAction {
    std::optional<BattleWonWithAllRobotsFullHp> battleWonWithAllRobotsFullHp;
    std::optional<BattleWonWithNoHealUsed> battleWonWithNoHealUsed;
    std::optional<BattleWonWithNoRobotsLost> battleWonWithNoRobotsLost;
    BattleWon battleWon;

    ReportBattleWonTaskUpdateDataAction() = default;
    explicit ReportBattleWonTaskUpdateDataAction(BattleWon battleWon) : battleWon(std::move(battleWon)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ReportBattleWonTaskUpdateDataAction>& record);
};

struct ReportBattleAbilityUsedTaskUpdateDataAction : PlayerAction {
    std::optional<BattleAttackAbilityUsed> battleAttackAbilityUsed;
    std::optional<BattleHealAbilityUsed> battleHealAbilityUsed;
    std::optional<BattleEnemiesKilledSimultaneously> battleEnemiesKilledSimultaneously;

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ReportBattleAbilityUsedTaskUpdateDataAction>& record);
};

struct ReportBattleEnemyKilledTaskUpdateDataAction : PlayerAction {
    BattleEnemyKilled battleEnemyKilled;

    ReportBattleEnemyKilledTaskUpdateDataAction() = default;
    explicit ReportBattleEnemyKilledTaskUpdateDataAction(BattleEnemyKilled battleEnemyKilled)
        : battleEnemyKilled(std::move(battleEnemyKilled)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ReportBattleEnemyKilledTaskUpdateDataAction>& record);
};

struct ReportBattleDamageDealtTaskUpdateDataAction : PlayerAction {
    std::optional<BattleDamageDealtByCrit> battleDamageDealtByCrit;
    std::optional<BattleDamageDealtByElement> battleDamageDealtByElement;
    std::optional<BattleDamageDealtByEffects> battleDamageDealtByEffects;
    BattleDamageDealt battleDamageDealt;

    ReportBattleDamageDealtTaskUpdateDataAction() = default;
    explicit ReportBattleDamageDealtTaskUpdateDataAction(BattleDamageDealt battleDamageDealt)
        : battleDamageDealt(std::move(battleDamageDealt)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ReportBattleDamageDealtTaskUpdateDataAction>& record);
};

struct ReportBattleHPHealedTaskUpdateDataAction : PlayerAction {
    BattleHPHealed battleHPHealed;

    ReportBattleHPHealedTaskUpdateDataAction() = default;
    explicit ReportBattleHPHealedTaskUpdateDataAction(BattleHPHealed battleHPHealed)
        : battleHPHealed(std::move(battleHPHealed)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ReportBattleHPHealedTaskUpdateDataAction>& record);
};

} // namespace vettle
