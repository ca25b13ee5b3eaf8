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

BattleAttack::operator TaskFact() const {
    TaskFact fact(TaskFactKind::BattleAttack, gameMode, enemyType);
    fact.amount = damage;
    return fact;
}
BattleAttackAbilityUsed::operator TaskFact() const {
    return TaskFact(TaskFactKind::BattleAttackAbilityUsed, gameMode, enemyType);
}
BattleDamageDealt::operator TaskFact() const {
    TaskFact fact(TaskFactKind::BattleDamageDealt, gameMode, enemyType, moduleType);
    fact.amount = damage;
    return fact;
}
BattleDamageDealtByCrit::operator TaskFact() const {
    TaskFact fact(TaskFactKind::BattleDamageDealtByCrit, gameMode, enemyType, moduleType);
    fact.amount = damage;
    return fact;
}
BattleDamageDealtByEffects::operator TaskFact() const {
    TaskFact fact(TaskFactKind::BattleDamageDealtByEffects, gameMode, enemyType);
    fact.effectsDamage = &effectsDamage;
    return fact;
}
BattleDamageDealtByElement::operator TaskFact() const {
    TaskFact fact(TaskFactKind::BattleDamageDealtByElement, gameMode, enemyType, elementType);
    fact.amount = damage;
    return fact;
}
BattleEnemiesKilledSimultaneously::operator TaskFact() const {
    return TaskFact(TaskFactKind::BattleEnemiesKilledSimultaneously, gameMode);
}
BattleEnemyKilled::operator TaskFact() const { return TaskFact(TaskFactKind::BattleEnemyKilled, gameMode, enemyType); }
BattleHPHealed::operator TaskFact() const {
    TaskFact fact(TaskFactKind::BattleHPHealed, gameMode, moduleType);
    fact.amount = healedAmount;
    return fact;
}
BattleHealAbilityUsed::operator TaskFact() const { return TaskFact(TaskFactKind::BattleHealAbilityUsed, gameMode); }
BattleResetInOneBattleProgress::operator TaskFact() const {
    return TaskFact(TaskFactKind::BattleResetInOneBattleProgress);
}
BattleStarted::operator TaskFact() const { return TaskFact(TaskFactKind::BattleStarted, gameMode); }
BattleWon::operator TaskFact() const { return TaskFact(TaskFactKind::BattleWon, gameMode, robotsCountUsed); }
BattleWonWithAllRobotsFullHp::operator TaskFact() const {
    return TaskFact(TaskFactKind::BattleWonWithAllRobotsFullHp, gameMode);
}
BattleWonWithNoHealUsed::operator TaskFact() const { return TaskFact(TaskFactKind::BattleWonWithNoHealUsed, gameMode); }
BattleWonWithNoRobotsLost::operator TaskFact() const {
    return TaskFact(TaskFactKind::BattleWonWithNoRobotsLost, gameMode);
}
ChestOpened::operator TaskFact() const {
    TaskFact fact(TaskFactKind::ChestOpened, chestType);
    fact.amount = amount;
    return fact;
}
CurrencySpent::operator TaskFact() const {
    TaskFact fact(TaskFactKind::CurrencySpent, currencyType);
    fact.amount = amount;
    return fact;
}
DailyStreakCompleted::operator TaskFact() const { return TaskFact(TaskFactKind::DailyStreakCompleted); }
FreeShopBundlePurchased::operator TaskFact() const {
    TaskFact fact(TaskFactKind::FreeShopBundlePurchased);
    fact.purchasedOffer = &purchasedOfferId;
    return fact;
}
IdleIncomeClaimRewards::operator TaskFact() const { return TaskFact(TaskFactKind::IdleIncomeClaimRewards); }
IdleIncomeIncreaseLevel::operator TaskFact() const { return TaskFact(TaskFactKind::IdleIncomeIncreaseLevel); }
LevelCompletedInFeature::operator TaskFact() const {
    TaskFact fact(TaskFactKind::LevelCompletedInFeature, feature);
    fact.amount = levelsAmount;
    return fact;
}
ModuleEquipped::operator TaskFact() const { return TaskFact(TaskFactKind::ModuleEquipped, type, rarity); }
ModuleLevelUpgraded::operator TaskFact() const {
    TaskFact fact(TaskFactKind::ModuleLevelUpgraded, type, rarity);
    fact.level = levelIndex + 1;
    return fact;
}
ModuleRankUpgraded::operator TaskFact() const {
    TaskFact fact(TaskFactKind::ModuleRankUpgraded, type, rarity);
    fact.level = rankIndex + 1;
    return fact;
}
NewDailyLogin::operator TaskFact() const { return TaskFact(TaskFactKind::NewDailyLogin); }
NewModuleUnlocked::operator TaskFact() const { return TaskFact(TaskFactKind::NewModuleUnlocked, type, rarity); }
NewRobotCreated::operator TaskFact() const { return TaskFact(TaskFactKind::NewRobotCreated); }
TaskCompleted::operator TaskFact() const {
    TaskFact fact(TaskFactKind::TaskCompleted, feature);
    fact.amount = amount;
    return fact;
}

} // namespace vettle
