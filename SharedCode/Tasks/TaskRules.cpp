#include "SharedCode/Tasks/TaskRules.h"

#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"

namespace vettle {

template <class Config> static Poly<TaskConfigBase> Make() { return Config(); }

static constexpr TaskRule kRules[]{
    {.type = TaskType::ParticipateNBattles,
     .fact = TaskFactKind::BattleStarted,
     .make = &Make<TaskConfigOf<TaskType::ParticipateNBattles, GameMode>>},
    {.type = TaskType::WinNBattles,
     .fact = TaskFactKind::BattleWon,
     .make = &Make<TaskConfigOf<TaskType::WinNBattles, GameMode>>},
    {.type = TaskType::DealNDamage,
     .fact = TaskFactKind::BattleDamageDealt,
     .make = &Make<TaskConfigOf<TaskType::DealNDamage, GameMode, BattleCount>>},
    {.type = TaskType::UpgradeModuleToLevelN,
     .fact = TaskFactKind::ModuleLevelUpgraded,
     .counts = TaskRule::Counts::ReachedLevel,
     .make = &Make<TaskConfigOf<TaskType::UpgradeModuleToLevelN, ModuleRarity, TaskModuleType>>},
    {.type = TaskType::UpgradeModuleLevelNTimes,
     .fact = TaskFactKind::ModuleLevelUpgraded,
     .make = &Make<TaskConfigOf<TaskType::UpgradeModuleLevelNTimes, ModuleRarity, TaskModuleType>>},
    {.type = TaskType::UpgradeModuleToRankN,
     .fact = TaskFactKind::ModuleRankUpgraded,
     .counts = TaskRule::Counts::ReachedLevel,
     .make = &Make<TaskConfigOf<TaskType::UpgradeModuleToRankN, ModuleRarity, TaskModuleType>>},
    {.type = TaskType::UpgradeModuleRankNTimes,
     .fact = TaskFactKind::ModuleRankUpgraded,
     .make = &Make<TaskConfigOf<TaskType::UpgradeModuleRankNTimes, ModuleRarity, TaskModuleType>>},
    {.type = TaskType::UnlockNNewModules,
     .fact = TaskFactKind::NewModuleUnlocked,
     .make = &Make<TaskConfigOf<TaskType::UnlockNNewModules, ModuleRarity, TaskModuleType>>},
    {.type = TaskType::EquipNModules,
     .fact = TaskFactKind::ModuleEquipped,
     .make = &Make<TaskConfigOf<TaskType::EquipNModules, ModuleRarity, TaskModuleType>>},
    {.type = TaskType::BuildNNewRobots,
     .fact = TaskFactKind::NewRobotCreated,
     .make = &Make<TaskConfigOf<TaskType::BuildNNewRobots>>},
    {.type = TaskType::EarnAFreeBundleInTheShopNTimes,
     .fact = TaskFactKind::FreeShopBundlePurchased,
     .make = &Make<EarnAFreeBundleInTheShopNTimesTaskConfig>},
    {.type = TaskType::SpendNCurrency,
     .fact = TaskFactKind::CurrencySpent,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::SpendNCurrency, CurrenciesSupportedByTasks>>},
    {.type = TaskType::FabricateItemsNTimes,
     .fact = TaskFactKind::ChestOpened,
     .make = &Make<TaskConfigOf<TaskType::FabricateItemsNTimes, ChestType>>},
    {.type = TaskType::DailyLoginNTimes,
     .fact = TaskFactKind::NewDailyLogin,
     .make = &Make<TaskConfigOf<TaskType::DailyLoginNTimes>>},
    {.type = TaskType::CompleteNLevels,
     .fact = TaskFactKind::LevelCompletedInFeature,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::CompleteNLevels, FeaturesWithLevels>>},
    {.type = TaskType::CompleteNTasks,
     .fact = TaskFactKind::TaskCompleted,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::CompleteNTasks, FeaturesWithTasks>>},
    {.type = TaskType::CompleteDailyStreakNTimes,
     .fact = TaskFactKind::DailyStreakCompleted,
     .make = &Make<TaskConfigOf<TaskType::CompleteDailyStreakNTimes>>},
    {.type = TaskType::UseAttackAbilityNTimes,
     .fact = TaskFactKind::BattleAttackAbilityUsed,
     .make = &Make<TaskConfigOf<TaskType::UseAttackAbilityNTimes, GameMode, BattleCount>>},
    {.type = TaskType::UseAttackAbilityNTimesOnEnemyType,
     .fact = TaskFactKind::BattleAttackAbilityUsed,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::UseAttackAbilityNTimesOnEnemyType, EnemyType, GameMode, BattleCount>>},
    {.type = TaskType::UseHealAbilityNTimes,
     .fact = TaskFactKind::BattleHealAbilityUsed,
     .make = &Make<TaskConfigOf<TaskType::UseHealAbilityNTimes, GameMode, BattleCount>>},
    {.type = TaskType::WinNTimesWithoutLosingRobots,
     .fact = TaskFactKind::BattleWonWithNoRobotsLost,
     .make = &Make<TaskConfigOf<TaskType::WinNTimesWithoutLosingRobots, GameMode>>},
    {.type = TaskType::WinNTimesWithoutUsingHealAbilities,
     .fact = TaskFactKind::BattleWonWithNoHealUsed,
     .make = &Make<TaskConfigOf<TaskType::WinNTimesWithoutUsingHealAbilities, GameMode>>},
    {.type = TaskType::WinNTimesWithFullRobotHealth,
     .fact = TaskFactKind::BattleWonWithAllRobotsFullHp,
     .make = &Make<TaskConfigOf<TaskType::WinNTimesWithFullRobotHealth, GameMode>>},
    {.type = TaskType::WinNTimesUsingXRobots,
     .fact = TaskFactKind::BattleWon,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::WinNTimesUsingXRobots, RobotsCount, GameMode>>},
    {.type = TaskType::KillNEnemies,
     .fact = TaskFactKind::BattleEnemyKilled,
     .make = &Make<TaskConfigOf<TaskType::KillNEnemies, GameMode, BattleCount>>},
    {.type = TaskType::KillNEnemiesOfType,
     .fact = TaskFactKind::BattleEnemyKilled,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::KillNEnemiesOfType, EnemyType, GameMode, BattleCount>>},
    {.type = TaskType::KillEnemiesSimultaneouslyNTimes,
     .fact = TaskFactKind::BattleEnemiesKilledSimultaneously,
     .make = &Make<TaskConfigOf<TaskType::KillEnemiesSimultaneouslyNTimes, GameMode, BattleCount>>},
    {.type = TaskType::HealNHP,
     .fact = TaskFactKind::BattleHPHealed,
     .make = &Make<TaskConfigOf<TaskType::HealNHP, GameMode, BattleCount>>},
    {.type = TaskType::HealNHPUsingModule,
     .fact = TaskFactKind::BattleHPHealed,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::HealNHPUsingModule, TaskModuleType, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageToEnemyType,
     .fact = TaskFactKind::BattleDamageDealt,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::DealNDamageToEnemyType, EnemyType, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageUsingModule,
     .fact = TaskFactKind::BattleDamageDealt,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::DealNDamageUsingModule, TaskModuleType, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageByElement,
     .fact = TaskFactKind::BattleDamageDealtByElement,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::DealNDamageByElement, TasksElementType, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageByElementToEnemyType,
     .fact = TaskFactKind::BattleDamageDealtByElement,
     .mandatory = 2,
     .mandatoryInCell = 2,
     .make = &Make<
         TaskConfigOf<TaskType::DealNDamageByElementToEnemyType, TasksElementType, EnemyType, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageByEffect,
     .fact = TaskFactKind::BattleDamageDealtByEffects,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .counts = TaskRule::Counts::Effect,
     .make = &Make<TaskConfigOf<TaskType::DealNDamageByEffect, TasksEffectType, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageByEffectToEnemyType,
     .fact = TaskFactKind::BattleDamageDealtByEffects,
     .mandatory = 2,
     .mandatoryInCell = 2,
     .counts = TaskRule::Counts::Effect,
     .make = &Make<
         TaskConfigOf<TaskType::DealNDamageByEffectToEnemyType, TasksEffectType, EnemyType, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageByCrit,
     .fact = TaskFactKind::BattleDamageDealtByCrit,
     .make = &Make<TaskConfigOf<TaskType::DealNDamageByCrit, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageByCritToEnemyType,
     .fact = TaskFactKind::BattleDamageDealtByCrit,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::DealNDamageByCritToEnemyType, EnemyType, GameMode, BattleCount>>},
    {.type = TaskType::DealNDamageByCritUsingModule,
     .fact = TaskFactKind::BattleDamageDealtByCrit,
     .mandatory = 1,
     .mandatoryInCell = 1,
     .make = &Make<TaskConfigOf<TaskType::DealNDamageByCritUsingModule, TaskModuleType, GameMode, BattleCount>>},
    {.type = TaskType::IdleIncomeIncreaseLevelNTimes,
     .fact = TaskFactKind::IdleIncomeIncreaseLevel,
     .make = &Make<TaskConfigOf<TaskType::IdleIncomeIncreaseLevelNTimes>>},
    {.type = TaskType::IdleIncomeClaimRewardsNTimes,
     .fact = TaskFactKind::IdleIncomeClaimRewards,
     .make = &Make<TaskConfigOf<TaskType::IdleIncomeClaimRewardsNTimes>>},
};

std::span<const TaskRule> TaskRules() { return kRules; }

const TaskRule& RuleOf(TaskType type) {
    const auto rule = std::ranges::find(kRules, type, &TaskRule::type);
    if (rule == std::end(kRules)) throw std::logic_error("no such kind of task: " + ToName(type));
    return *rule;
}

static bool IsOfIdleIncome(TaskType type) { return type >= TaskType::IdleIncomeIncreaseLevelNTimes; }

// The names of the two kinds of idle income end early.
std::string TaskRule::Keyword() const {
    const std::string name = ToName(type);
    return IsOfIdleIncome(type) ? name.substr(0, name.size() - std::string_view("NTimes").size()) : name;
}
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
    static constexpr CodedClass classes[]{
        Coded<TaskConfigOf<TaskType::ParticipateNBattles, GameMode>>(),
        Coded<TaskConfigOf<TaskType::WinNBattles, GameMode>>(),
        Coded<TaskConfigOf<TaskType::DealNDamage, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::UpgradeModuleToLevelN, ModuleRarity, TaskModuleType>>(),
        Coded<TaskConfigOf<TaskType::UpgradeModuleLevelNTimes, ModuleRarity, TaskModuleType>>(),
        Coded<TaskConfigOf<TaskType::UpgradeModuleToRankN, ModuleRarity, TaskModuleType>>(),
        Coded<TaskConfigOf<TaskType::UpgradeModuleRankNTimes, ModuleRarity, TaskModuleType>>(),
        Coded<TaskConfigOf<TaskType::UnlockNNewModules, ModuleRarity, TaskModuleType>>(),
        Coded<TaskConfigOf<TaskType::EquipNModules, ModuleRarity, TaskModuleType>>(),
        Coded<TaskConfigOf<TaskType::BuildNNewRobots>>(),
        Coded<EarnAFreeBundleInTheShopNTimesTaskConfig>(),
        Coded<TaskConfigOf<TaskType::SpendNCurrency, CurrenciesSupportedByTasks>>(),
        Coded<TaskConfigOf<TaskType::FabricateItemsNTimes, ChestType>>(),
        Coded<TaskConfigOf<TaskType::DailyLoginNTimes>>(),
        Coded<TaskConfigOf<TaskType::CompleteNLevels, FeaturesWithLevels>>(),
        Coded<TaskConfigOf<TaskType::CompleteNTasks, FeaturesWithTasks>>(),
        Coded<TaskConfigOf<TaskType::CompleteDailyStreakNTimes>>(),
        Coded<TaskConfigOf<TaskType::UseAttackAbilityNTimes, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::UseAttackAbilityNTimesOnEnemyType, EnemyType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::UseHealAbilityNTimes, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::WinNTimesWithoutLosingRobots, GameMode>>(),
        Coded<TaskConfigOf<TaskType::WinNTimesWithoutUsingHealAbilities, GameMode>>(),
        Coded<TaskConfigOf<TaskType::WinNTimesWithFullRobotHealth, GameMode>>(),
        Coded<TaskConfigOf<TaskType::WinNTimesUsingXRobots, RobotsCount, GameMode>>(),
        Coded<TaskConfigOf<TaskType::KillNEnemies, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::KillNEnemiesOfType, EnemyType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::KillEnemiesSimultaneouslyNTimes, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::HealNHP, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::HealNHPUsingModule, TaskModuleType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageToEnemyType, EnemyType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageUsingModule, TaskModuleType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageByElement, TasksElementType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageByElementToEnemyType, TasksElementType, EnemyType, GameMode,
                           BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageByEffect, TasksEffectType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageByEffectToEnemyType, TasksEffectType, EnemyType, GameMode,
                           BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageByCrit, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageByCritToEnemyType, EnemyType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::DealNDamageByCritUsingModule, TaskModuleType, GameMode, BattleCount>>(),
        Coded<TaskConfigOf<TaskType::IdleIncomeIncreaseLevelNTimes>>(),
        Coded<TaskConfigOf<TaskType::IdleIncomeClaimRewardsNTimes>>(),
    };
    return classes;
}

} // namespace vettle
