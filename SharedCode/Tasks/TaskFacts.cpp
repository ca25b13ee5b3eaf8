#include "SharedCode/Tasks/TaskFacts.h"

#include "Platform/Records/Record.h"

namespace vettle {

void BattleAttack::Describe(Record<BattleAttack>& record) {
    record.Member(1, "GameMode", &BattleAttack::gameMode);
    record.Member(2, "EnemyType", &BattleAttack::enemyType);
    record.Member(3, "Damage", &BattleAttack::damage);
}

void BattleAttackAbilityUsed::Describe(Record<BattleAttackAbilityUsed>& record) {
    record.Member(1, "GameMode", &BattleAttackAbilityUsed::gameMode);
    record.Member(2, "EnemyType", &BattleAttackAbilityUsed::enemyType);
}

void BattleDamageDealt::Describe(Record<BattleDamageDealt>& record) {
    record.Member(1, "GameMode", &BattleDamageDealt::gameMode);
    record.Member(2, "EnemyType", &BattleDamageDealt::enemyType);
    record.Member(3, "ModuleType", &BattleDamageDealt::moduleType);
    record.Member(4, "Damage", &BattleDamageDealt::damage);
}

void BattleDamageDealtByCrit::Describe(Record<BattleDamageDealtByCrit>& record) {
    record.Member(1, "GameMode", &BattleDamageDealtByCrit::gameMode);
    record.Member(2, "EnemyType", &BattleDamageDealtByCrit::enemyType);
    record.Member(3, "ModuleType", &BattleDamageDealtByCrit::moduleType);
    record.Member(4, "Damage", &BattleDamageDealtByCrit::damage);
}

void BattleDamageDealtByEffects::Describe(Record<BattleDamageDealtByEffects>& record) {
    record.Member(1, "GameMode", &BattleDamageDealtByEffects::gameMode);
    record.Member(2, "EnemyType", &BattleDamageDealtByEffects::enemyType);
    record.Member(3, "EffectsDamage", &BattleDamageDealtByEffects::effectsDamage);
}

void BattleDamageDealtByElement::Describe(Record<BattleDamageDealtByElement>& record) {
    record.Member(1, "GameMode", &BattleDamageDealtByElement::gameMode);
    record.Member(2, "EnemyType", &BattleDamageDealtByElement::enemyType);
    record.Member(3, "ElementType", &BattleDamageDealtByElement::elementType);
    record.Member(4, "Damage", &BattleDamageDealtByElement::damage);
}

void BattleEnemiesKilledSimultaneously::Describe(Record<BattleEnemiesKilledSimultaneously>& record) {
    record.Member(1, "GameMode", &BattleEnemiesKilledSimultaneously::gameMode);
}

void BattleEnemyKilled::Describe(Record<BattleEnemyKilled>& record) {
    record.Member(1, "GameMode", &BattleEnemyKilled::gameMode);
    record.Member(2, "EnemyType", &BattleEnemyKilled::enemyType);
}

void BattleHPHealed::Describe(Record<BattleHPHealed>& record) {
    record.Member(1, "GameMode", &BattleHPHealed::gameMode);
    record.Member(2, "ModuleType", &BattleHPHealed::moduleType);
    record.Member(3, "HealedAmount", &BattleHPHealed::healedAmount);
}

void BattleHealAbilityUsed::Describe(Record<BattleHealAbilityUsed>& record) {
    record.Member(1, "GameMode", &BattleHealAbilityUsed::gameMode);
}

void BattleResetInOneBattleProgress::Describe(Record<BattleResetInOneBattleProgress>&) {}

void BattleStarted::Describe(Record<BattleStarted>& record) { record.Member(1, "GameMode", &BattleStarted::gameMode); }

void BattleWon::Describe(Record<BattleWon>& record) {
    record.Member(1, "GameMode", &BattleWon::gameMode);
    record.Member(2, "RobotsCountUsed", &BattleWon::robotsCountUsed);
}

void BattleWonWithAllRobotsFullHp::Describe(Record<BattleWonWithAllRobotsFullHp>& record) {
    record.Member(1, "GameMode", &BattleWonWithAllRobotsFullHp::gameMode);
}

void BattleWonWithNoHealUsed::Describe(Record<BattleWonWithNoHealUsed>& record) {
    record.Member(1, "GameMode", &BattleWonWithNoHealUsed::gameMode);
}

void BattleWonWithNoRobotsLost::Describe(Record<BattleWonWithNoRobotsLost>& record) {
    record.Member(1, "GameMode", &BattleWonWithNoRobotsLost::gameMode);
}

void ChestOpened::Describe(Record<ChestOpened>& record) {
    record.Member(1, "ChestType", &ChestOpened::chestType);
    record.Member(2, "Amount", &ChestOpened::amount);
}

void CurrencySpent::Describe(Record<CurrencySpent>& record) {
    record.Member(1, "CurrencyType", &CurrencySpent::currencyType);
    record.Member(2, "Amount", &CurrencySpent::amount);
}

void DailyStreakCompleted::Describe(Record<DailyStreakCompleted>&) {}

void FreeShopBundlePurchased::Describe(Record<FreeShopBundlePurchased>& record) {
    record.Member(1, "PurchasedOfferId", &FreeShopBundlePurchased::purchasedOfferId);
}

void IdleIncomeClaimRewards::Describe(Record<IdleIncomeClaimRewards>&) {}

void IdleIncomeIncreaseLevel::Describe(Record<IdleIncomeIncreaseLevel>&) {}

void LevelCompletedInFeature::Describe(Record<LevelCompletedInFeature>& record) {
    record.Member(1, "Feature", &LevelCompletedInFeature::feature);
    record.Member(2, "LevelsAmount", &LevelCompletedInFeature::levelsAmount);
}

void ModuleEquipped::Describe(Record<ModuleEquipped>& record) {
    record.Member(1, "Type", &ModuleEquipped::type);
    record.Member(2, "Rarity", &ModuleEquipped::rarity);
}

void ModuleLevelUpgraded::Describe(Record<ModuleLevelUpgraded>& record) {
    record.Member(1, "Type", &ModuleLevelUpgraded::type);
    record.Member(2, "Rarity", &ModuleLevelUpgraded::rarity);
    record.Member(3, "LevelIndex", &ModuleLevelUpgraded::levelIndex);
}

void ModuleRankUpgraded::Describe(Record<ModuleRankUpgraded>& record) {
    record.Member(1, "Type", &ModuleRankUpgraded::type);
    record.Member(2, "Rarity", &ModuleRankUpgraded::rarity);
    record.Member(3, "RankIndex", &ModuleRankUpgraded::rankIndex);
}

void NewDailyLogin::Describe(Record<NewDailyLogin>&) {}

void NewModuleUnlocked::Describe(Record<NewModuleUnlocked>& record) {
    record.Member(1, "Type", &NewModuleUnlocked::type);
    record.Member(2, "Rarity", &NewModuleUnlocked::rarity);
}

void NewRobotCreated::Describe(Record<NewRobotCreated>&) {}

void TaskCompleted::Describe(Record<TaskCompleted>& record) {
    record.Member(1, "Feature", &TaskCompleted::feature);
    record.Member(2, "Amount", &TaskCompleted::amount);
}

} // namespace vettle
