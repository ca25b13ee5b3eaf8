#include "SharedCode/Tasks/TaskRules.h"

#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"

namespace vettle {

template <class Config> static constexpr TaskRule Row(TaskRule row) {
    row.type = Config::kType;
    row.make = [] { return Poly<TaskConfigBase>(Config()); };
    row.config = Coded<Config>();
    return row;
}

static constexpr std::array kRules{
    Row<TaskConfigOf<TaskType::ParticipateNBattles, GameMode>>({.fact = TaskFactKind::BattleStarted}),
    Row<TaskConfigOf<TaskType::WinNBattles, GameMode>>({.fact = TaskFactKind::BattleWon}),
    Row<TaskConfigOf<TaskType::DealNDamage, GameMode, BattleCount>>({.fact = TaskFactKind::BattleDamageDealt}),
    Row<TaskConfigOf<TaskType::UpgradeModuleToLevelN, ModuleRarity, TaskModuleType>>(
        {.fact = TaskFactKind::ModuleLevelUpgraded, .counts = TaskRule::Counts::ReachedLevel}),
    Row<TaskConfigOf<TaskType::UpgradeModuleLevelNTimes, ModuleRarity, TaskModuleType>>(
        {.fact = TaskFactKind::ModuleLevelUpgraded}),
    Row<TaskConfigOf<TaskType::UpgradeModuleToRankN, ModuleRarity, TaskModuleType>>(
        {.fact = TaskFactKind::ModuleRankUpgraded, .counts = TaskRule::Counts::ReachedLevel}),
    Row<TaskConfigOf<TaskType::UpgradeModuleRankNTimes, ModuleRarity, TaskModuleType>>(
        {.fact = TaskFactKind::ModuleRankUpgraded}),
    Row<TaskConfigOf<TaskType::UnlockNNewModules, ModuleRarity, TaskModuleType>>(
        {.fact = TaskFactKind::NewModuleUnlocked}),
    Row<TaskConfigOf<TaskType::EquipNModules, ModuleRarity, TaskModuleType>>({.fact = TaskFactKind::ModuleEquipped}),
    Row<TaskConfigOf<TaskType::BuildNNewRobots>>({.fact = TaskFactKind::NewRobotCreated}),
    Row<EarnAFreeBundleInTheShopNTimesTaskConfig>({.fact = TaskFactKind::FreeShopBundlePurchased}),
    Row<TaskConfigOf<TaskType::SpendNCurrency, CurrenciesSupportedByTasks>>(
        {.fact = TaskFactKind::CurrencySpent, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::FabricateItemsNTimes, ChestType>>({.fact = TaskFactKind::ChestOpened}),
    Row<TaskConfigOf<TaskType::DailyLoginNTimes>>({.fact = TaskFactKind::NewDailyLogin}),
    Row<TaskConfigOf<TaskType::CompleteNLevels, FeaturesWithLevels>>(
        {.fact = TaskFactKind::LevelCompletedInFeature, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::CompleteNTasks, FeaturesWithTasks>>(
        {.fact = TaskFactKind::TaskCompleted, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::CompleteDailyStreakNTimes>>({.fact = TaskFactKind::DailyStreakCompleted}),
    Row<TaskConfigOf<TaskType::UseAttackAbilityNTimes, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleAttackAbilityUsed}),
    Row<TaskConfigOf<TaskType::UseAttackAbilityNTimesOnEnemyType, EnemyType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleAttackAbilityUsed, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::UseHealAbilityNTimes, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleHealAbilityUsed}),
    Row<TaskConfigOf<TaskType::WinNTimesWithoutLosingRobots, GameMode>>(
        {.fact = TaskFactKind::BattleWonWithNoRobotsLost}),
    Row<TaskConfigOf<TaskType::WinNTimesWithoutUsingHealAbilities, GameMode>>(
        {.fact = TaskFactKind::BattleWonWithNoHealUsed}),
    Row<TaskConfigOf<TaskType::WinNTimesWithFullRobotHealth, GameMode>>(
        {.fact = TaskFactKind::BattleWonWithAllRobotsFullHp}),
    Row<TaskConfigOf<TaskType::WinNTimesUsingXRobots, RobotsCount, GameMode>>(
        {.fact = TaskFactKind::BattleWon, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::KillNEnemies, GameMode, BattleCount>>({.fact = TaskFactKind::BattleEnemyKilled}),
    Row<TaskConfigOf<TaskType::KillNEnemiesOfType, EnemyType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleEnemyKilled, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::KillEnemiesSimultaneouslyNTimes, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleEnemiesKilledSimultaneously}),
    Row<TaskConfigOf<TaskType::HealNHP, GameMode, BattleCount>>({.fact = TaskFactKind::BattleHPHealed}),
    Row<TaskConfigOf<TaskType::HealNHPUsingModule, TaskModuleType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleHPHealed, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::DealNDamageToEnemyType, EnemyType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealt, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::DealNDamageUsingModule, TaskModuleType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealt, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::DealNDamageByElement, TasksElementType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealtByElement, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::DealNDamageByElementToEnemyType, TasksElementType, EnemyType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealtByElement, .mandatory = 2, .mandatoryInCell = 2}),
    Row<TaskConfigOf<TaskType::DealNDamageByEffect, TasksEffectType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealtByEffects,
         .mandatory = 1,
         .mandatoryInCell = 1,
         .counts = TaskRule::Counts::Effect}),
    Row<TaskConfigOf<TaskType::DealNDamageByEffectToEnemyType, TasksEffectType, EnemyType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealtByEffects,
         .mandatory = 2,
         .mandatoryInCell = 2,
         .counts = TaskRule::Counts::Effect}),
    Row<TaskConfigOf<TaskType::DealNDamageByCrit, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealtByCrit}),
    Row<TaskConfigOf<TaskType::DealNDamageByCritToEnemyType, EnemyType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealtByCrit, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::DealNDamageByCritUsingModule, TaskModuleType, GameMode, BattleCount>>(
        {.fact = TaskFactKind::BattleDamageDealtByCrit, .mandatory = 1, .mandatoryInCell = 1}),
    Row<TaskConfigOf<TaskType::IdleIncomeIncreaseLevelNTimes>>(
        {.fact = TaskFactKind::IdleIncomeIncreaseLevel, .keyword = "IdleIncomeIncreaseLevel"}),
    Row<TaskConfigOf<TaskType::IdleIncomeClaimRewardsNTimes>>(
        {.fact = TaskFactKind::IdleIncomeClaimRewards, .keyword = "IdleIncomeClaimRewards"}),
};

std::span<const TaskRule> TaskRules() { return kRules; }

const TaskRule& RuleOf(TaskType type) {
    const auto rule = std::ranges::find(kRules, type, &TaskRule::type);
    if (rule == std::end(kRules)) throw std::logic_error("no such kind of task: " + ToName(type));
    return *rule;
}

std::string TaskRule::Keyword() const { return keyword.empty() ? ToName(type) : std::string(keyword); }
std::string TaskRule::ClassName() const { return Keyword() + "TaskConfig"; }

template <TaskType type, class... Values> void TaskConfigOf<type, Values...>::Describe(Record<TaskConfigOf>& record) {
    record.Name(RuleOf(type).ClassName()).Code(static_cast<int>(type) + 1);
    int tag = 101;
    const auto add = [&]<class Value>(Owned<TaskModifier<Value>> WithModifier<Value>::* member) {
        record.Member(tag++, RuleOf(KindOf(Value())).member, member);
    };
    (add(&WithModifier<Values>::modifier), ...);
}

void EarnAFreeBundleInTheShopNTimesTaskConfig::Describe(Record<EarnAFreeBundleInTheShopNTimesTaskConfig>& record) {
    record.Code(static_cast<int>(TaskType::EarnAFreeBundleInTheShopNTimes) + 1);
    record.Member(101, "FreeOfferIds", &EarnAFreeBundleInTheShopNTimesTaskConfig::freeOfferIds);
}

ClassesOfFeature TaskConfigClasses() {
    static constexpr auto kClasses = [] {
        std::array<CodedClass, kRules.size()> all{};
        std::ranges::transform(kRules, all.begin(), &TaskRule::config);
        return all;
    }();
    return kClasses;
}

} // namespace vettle
