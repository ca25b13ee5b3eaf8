// Something that happened in the game, as open tasks see it. Each record of `TaskFacts.h` turns into one.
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
    template <class... Values> explicit TaskFact(TaskFactKind kind, Values... given) : kind(kind) {
        ((values[static_cast<std::size_t>(KindOf(given))] = static_cast<int>(given)), ...);
    }

    TaskFactKind kind;
    std::array<int, kTaskModifierKinds> values{}; // by kind of modifier
    int amount = 1;
    int level = 0; // reached, as players count it
    // Of the record that the fact was made from.
    const OrderedMap<TasksEffectType, int>* effectsDamage = nullptr;
    const OfferId* purchasedOffer = nullptr;
};

} // namespace vettle
