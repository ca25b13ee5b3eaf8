// Something that happened in the game and that tasks may count. All records in `TaskFacts.h` convert to it.
#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Values/OrderedMap.h"
#include "SharedCode/Tasks/TaskModifiers.h"

namespace vettle {

VETTLE_ENUM(TaskFactKind, BattleAttack, BattleAttackAbilityUsed, BattleDamageDealt, BattleDamageDealtByCrit,
            BattleDamageDealtByEffects, BattleDamageDealtByElement, BattleEnemiesKilledSimultaneously,
            BattleEnemyKilled, BattleHPHealed, BattleHealAbilityUsed, BattleResetInOneBattleProgress, BattleStarted,
            BattleWon, BattleWonWithAllRobotsFullHp, BattleWonWithNoHealUsed, BattleWonWithNoRobotsLost, ChestOpened,
            CurrencySpent, DailyStreakCompleted, FreeShopBundlePurchased, IdleIncomeClaimRewards,
            IdleIncomeIncreaseLevel, LevelCompletedInFeature, ModuleEquipped, ModuleLevelUpgraded, ModuleRankUpgraded,
            NewDailyLogin, NewModuleUnlocked, NewRobotCreated, TaskCompleted);

struct TaskFact {
    template <class... Values> TaskFact(TaskFactKind kind, int amount, Values... given) : kind(kind), amount(amount) {
        ((values[static_cast<std::size_t>(KindOf(given))] = static_cast<int>(given)), ...);
    }

    TaskFactKind kind;
    std::array<int, kTaskModifierKinds> values{}; // by kind of modifier
    int amount;
    int level = 0; // the reached level, counted from 1
    // These point into the record from which the fact was made. Most kinds leave them null.
    const OrderedMap<TasksEffectType, int>* effectsDamage = nullptr;
    const OfferId* purchasedOffer = nullptr;
};

} // namespace vettle
