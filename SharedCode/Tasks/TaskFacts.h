// Facts that tasks may count. The client reports those of battles, the game's rules report the others. Tasks see each
// as a `TaskFact`: its kind, the amount to count, and the values that modifiers compare.
#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/OrderedMap.h"
#include "SharedCode/Tasks/TaskEnums.h"
#include "SharedCode/Tasks/TaskFact.h"

namespace vettle {

struct BattleAttack {
    GameMode gameMode{};
    EnemyType enemyType{};
    int damage = 0;

    operator TaskFact() const { return {TaskFactKind::BattleAttack, damage, gameMode, enemyType}; }
    static void Describe(Record<BattleAttack>& record);
};

struct BattleAttackAbilityUsed {
    GameMode gameMode{};
    EnemyType enemyType{};

    operator TaskFact() const { return {TaskFactKind::BattleAttackAbilityUsed, 1, gameMode, enemyType}; }
    static void Describe(Record<BattleAttackAbilityUsed>& record);
};

struct BattleDamageDealt {
    GameMode gameMode{};
    EnemyType enemyType{};
    TaskModuleType moduleType{};
    int damage = 0;

    operator TaskFact() const { return {TaskFactKind::BattleDamageDealt, damage, gameMode, enemyType, moduleType}; }
    static void Describe(Record<BattleDamageDealt>& record);
};

struct BattleDamageDealtByCrit {
    GameMode gameMode{};
    EnemyType enemyType{};
    TaskModuleType moduleType{};
    int damage = 0;

    operator TaskFact() const {
        return {TaskFactKind::BattleDamageDealtByCrit, damage, gameMode, enemyType, moduleType};
    }
    static void Describe(Record<BattleDamageDealtByCrit>& record);
};

struct BattleDamageDealtByEffects {
    GameMode gameMode{};
    EnemyType enemyType{};
    OrderedMap<TasksEffectType, int> effectsDamage;

    operator TaskFact() const {
        TaskFact fact{TaskFactKind::BattleDamageDealtByEffects, 1, gameMode, enemyType};
        fact.effectsDamage = &effectsDamage;
        return fact;
    }
    static void Describe(Record<BattleDamageDealtByEffects>& record);
};

struct BattleDamageDealtByElement {
    GameMode gameMode{};
    EnemyType enemyType{};
    TasksElementType elementType{};
    int damage = 0;

    operator TaskFact() const {
        return {TaskFactKind::BattleDamageDealtByElement, damage, gameMode, enemyType, elementType};
    }
    static void Describe(Record<BattleDamageDealtByElement>& record);
};

struct BattleEnemiesKilledSimultaneously {
    GameMode gameMode{};

    operator TaskFact() const { return {TaskFactKind::BattleEnemiesKilledSimultaneously, 1, gameMode}; }
    static void Describe(Record<BattleEnemiesKilledSimultaneously>& record);
};

struct BattleEnemyKilled {
    GameMode gameMode{};
    EnemyType enemyType{};

    operator TaskFact() const { return {TaskFactKind::BattleEnemyKilled, 1, gameMode, enemyType}; }
    static void Describe(Record<BattleEnemyKilled>& record);
};

struct BattleHPHealed {
    GameMode gameMode{};
    TaskModuleType moduleType{};
    int healedAmount = 0;

    operator TaskFact() const { return {TaskFactKind::BattleHPHealed, healedAmount, gameMode, moduleType}; }
    static void Describe(Record<BattleHPHealed>& record);
};

struct BattleHealAbilityUsed {
    GameMode gameMode{};

    operator TaskFact() const { return {TaskFactKind::BattleHealAbilityUsed, 1, gameMode}; }
    static void Describe(Record<BattleHealAbilityUsed>& record);
};

struct BattleResetInOneBattleProgress {
    operator TaskFact() const { return {TaskFactKind::BattleResetInOneBattleProgress, 1}; }
    static void Describe(Record<BattleResetInOneBattleProgress>& record);
};

struct BattleStarted {
    GameMode gameMode{};

    operator TaskFact() const { return {TaskFactKind::BattleStarted, 1, gameMode}; }
    static void Describe(Record<BattleStarted>& record);
};

struct BattleWon {
    GameMode gameMode{};
    RobotsCount robotsCountUsed{};

    operator TaskFact() const { return {TaskFactKind::BattleWon, 1, gameMode, robotsCountUsed}; }
    static void Describe(Record<BattleWon>& record);
};

struct BattleWonWithAllRobotsFullHp {
    GameMode gameMode{};

    operator TaskFact() const { return {TaskFactKind::BattleWonWithAllRobotsFullHp, 1, gameMode}; }
    static void Describe(Record<BattleWonWithAllRobotsFullHp>& record);
};

struct BattleWonWithNoHealUsed {
    GameMode gameMode{};

    operator TaskFact() const { return {TaskFactKind::BattleWonWithNoHealUsed, 1, gameMode}; }
    static void Describe(Record<BattleWonWithNoHealUsed>& record);
};

struct BattleWonWithNoRobotsLost {
    GameMode gameMode{};

    operator TaskFact() const { return {TaskFactKind::BattleWonWithNoRobotsLost, 1, gameMode}; }
    static void Describe(Record<BattleWonWithNoRobotsLost>& record);
};

struct ChestOpened {
    ChestType chestType{};
    int amount = 0;

    operator TaskFact() const { return {TaskFactKind::ChestOpened, amount, chestType}; }
    static void Describe(Record<ChestOpened>& record);
};

struct CurrencySpent {
    CurrenciesSupportedByTasks currencyType{};
    int amount = 0;

    operator TaskFact() const { return {TaskFactKind::CurrencySpent, amount, currencyType}; }
    static void Describe(Record<CurrencySpent>& record);
};

struct DailyStreakCompleted {
    operator TaskFact() const { return {TaskFactKind::DailyStreakCompleted, 1}; }
    static void Describe(Record<DailyStreakCompleted>& record);
};

struct FreeShopBundlePurchased {
    OfferId purchasedOfferId;

    operator TaskFact() const {
        TaskFact fact{TaskFactKind::FreeShopBundlePurchased, 1};
        fact.purchasedOffer = &purchasedOfferId;
        return fact;
    }
    static void Describe(Record<FreeShopBundlePurchased>& record);
};

struct IdleIncomeClaimRewards {
    operator TaskFact() const { return {TaskFactKind::IdleIncomeClaimRewards, 1}; }
    static void Describe(Record<IdleIncomeClaimRewards>& record);
};

struct IdleIncomeIncreaseLevel {
    operator TaskFact() const { return {TaskFactKind::IdleIncomeIncreaseLevel, 1}; }
    static void Describe(Record<IdleIncomeIncreaseLevel>& record);
};

struct LevelCompletedInFeature {
    FeaturesWithLevels feature{};
    int levelsAmount = 1;

    operator TaskFact() const { return {TaskFactKind::LevelCompletedInFeature, levelsAmount, feature}; }
    static void Describe(Record<LevelCompletedInFeature>& record);
};

struct ModuleEquipped {
    TaskModuleType type{};
    ModuleRarity rarity{};

    operator TaskFact() const { return {TaskFactKind::ModuleEquipped, 1, type, rarity}; }
    static void Describe(Record<ModuleEquipped>& record);
};

struct ModuleLevelUpgraded {
    TaskModuleType type{};
    ModuleRarity rarity{};
    int levelIndex = 0;

    operator TaskFact() const {
        TaskFact fact{TaskFactKind::ModuleLevelUpgraded, 1, type, rarity};
        fact.level = levelIndex + 1;
        return fact;
    }
    static void Describe(Record<ModuleLevelUpgraded>& record);
};

struct ModuleRankUpgraded {
    TaskModuleType type{};
    ModuleRarity rarity{};
    int rankIndex = 0;

    operator TaskFact() const {
        TaskFact fact{TaskFactKind::ModuleRankUpgraded, 1, type, rarity};
        fact.level = rankIndex + 1;
        return fact;
    }
    static void Describe(Record<ModuleRankUpgraded>& record);
};

struct NewDailyLogin {
    operator TaskFact() const { return {TaskFactKind::NewDailyLogin, 1}; }
    static void Describe(Record<NewDailyLogin>& record);
};

struct NewModuleUnlocked {
    TaskModuleType type{};
    ModuleRarity rarity{};

    operator TaskFact() const { return {TaskFactKind::NewModuleUnlocked, 1, type, rarity}; }
    static void Describe(Record<NewModuleUnlocked>& record);
};

struct NewRobotCreated {
    operator TaskFact() const { return {TaskFactKind::NewRobotCreated, 1}; }
    static void Describe(Record<NewRobotCreated>& record);
};

struct TaskCompleted {
    FeaturesWithTasks feature{};
    int amount = 0;

    operator TaskFact() const { return {TaskFactKind::TaskCompleted, amount, feature}; }
    static void Describe(Record<TaskCompleted>& record);
};

} // namespace vettle
