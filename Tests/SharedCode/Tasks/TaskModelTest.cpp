#include "SharedCode/Tasks/TaskModel.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "SharedCode/Tasks/TaskConfigParser.h"
#include "SharedCode/Tasks/TaskFacts.h"

#include <gmock/gmock.h>

namespace vettle {

static Poly<TaskConfigBase> Parse(std::string_view cell) {
    ConfigCellLexer lexer(cell);
    return ParseTaskConfig(ConfigCellParser(), lexer);
}

static std::string ErrorOf(std::string_view cell) {
    try {
        Parse(cell);
    } catch (const std::exception& error) {
        return error.what();
    }
    return "none";
}

TEST(Tasks, CountFactsThatMatchTheirModifiers) {
    const OrderedMap<TasksEffectType, int> burning{{TasksEffectType::Burning, 70}};
    struct Case {
        const char* cell;
        int target;
        TaskFact fact;
        int progress;
    };
    const BattleDamageDealtByEffects effects{GameMode::Saga, EnemyType::Any, burning};
    const FreeShopBundlePurchased bundle{"bundle_b"};
    for (const Case& c : {
             Case{"WinNBattles: GameMode: Saga", 3, BattleWon{GameMode::Saga}, 1},
             Case{"WinNBattles: GameMode: Saga", 3, BattleWon{GameMode::Tournament}, 0},
             Case{"WinNBattles: GameMode: Any", 3, BattleWon{GameMode::Tournament}, 1},
             Case{"WinNTimesUsingXRobots: RobotsCount: Two", 3, BattleWon{GameMode::Saga, RobotsCount::Any}, 0},
             Case{"DealNDamage", 500, BattleDamageDealt{.damage = 450}, 450},
             Case{"DealNDamage", 500, BattleDamageDealt{.damage = 2'000'000'000}, 500},
             Case{"DealNDamageUsingModule: ModuleType: Head", 500, BattleDamageDealt{.damage = 50}, 0},
             Case{"DealNDamageByElement: ElementType: Fire", 9,
                  BattleDamageDealtByElement{.elementType = TasksElementType::Fire, .damage = 5}, 5},
             Case{"DealNDamageByElement: ElementType: Fire", 9,
                  BattleDamageDealtByElement{.elementType = TasksElementType::Water, .damage = 5}, 0},
             Case{"DealNDamageByEffect: EffectType: Burning", 100, effects, 70},
             Case{"DealNDamageByEffect: EffectType: Toxic", 100, effects, 0},
             Case{"UpgradeModuleToLevelN", 10, ModuleLevelUpgraded{.levelIndex = 9}, 10},
             Case{"UpgradeModuleToLevelN", 10, ModuleLevelUpgraded{.levelIndex = 10}, 0},
             Case{"SpendNCurrency: CurrencyType: Vuvo", 100,
                  CurrencySpent{.currencyType = CurrenciesSupportedByTasks::Vuvo, .amount = 30}, 30},
             Case{"EarnAFreeBundleInTheShopNTimes(bundle_a, bundle_b)", 2, bundle, 1},
             Case{"EarnAFreeBundleInTheShopNTimes(bundle_a)", 2, bundle, 0},
             Case{"EarnAFreeBundleInTheShopNTimes", 2, bundle, 1},
             Case{"DailyLoginNTimes", 3, NewDailyLogin{}, 2}, // the day on which the task starts counts
             Case{"WinNBattles", 3, BattleStarted{}, 0},
         }) {
        SCOPED_TRACE(c.cell);
        TaskModelBase task(Parse(c.cell), c.target);
        const TaskChange change = ApplyFact(task, c.fact);
        EXPECT_EQ(task.progress, c.progress);
        EXPECT_EQ(change == TaskChange::Completed, c.progress == c.target);
    }
}

TEST(Tasks, OfOneBattleRestartWithTheNext) {
    TaskModelBase inOneBattle(Parse("KillNEnemies: BattleCount: InOneBattle"), 3);
    TaskModelBase inAll(Parse("KillNEnemies"), 3);
    for (TaskModelBase* task : {&inOneBattle, &inAll}) {
        ApplyFact(*task, BattleEnemyKilled{});
        EXPECT_EQ(ApplyFact(*task, BattleResetInOneBattleProgress{}), TaskChange::None);
    }
    EXPECT_EQ(inOneBattle.progress, 0);
    EXPECT_EQ(inAll.progress, 1);
}

TEST(Tasks, AreCompletedOnceAndNewestFirst) {
    List<Owned<TaskModelBase>> tasks;
    tasks.Add(TaskModelBase(Parse("WinNBattles"), 1));
    tasks.Add(nullptr); // a damaged save may have null entries
    tasks.Add(TaskModelBase(nullptr, 1));
    tasks.Add(TaskModelBase(Parse("WinNBattles: GameMode: Saga"), 1));
    TaskChanges<TaskModelBase> changes;
    ApplyFact(tasks, BattleWon{GameMode::Saga}, changes);
    ASSERT_EQ(changes.completed.size(), 2u);
    EXPECT_EQ(changes.completed[0].Get(), &*tasks[3]);

    TaskChanges<TaskModelBase> later;
    ApplyFact(tasks, BattleWon{GameMode::Saga}, later);
    EXPECT_FALSE(later.isAnyProgressChanged);
}

TEST(TaskConfigs, HaveANameForAnalytics) {
    for (const auto& [cell, info] : {
             std::pair{"BuildNNewRobots", "BuildNNewRobots"},
             std::pair{"IdleIncomeClaimRewards", "IdleIncomeClaimRewardsNTimes"},
             std::pair{"DealNDamage: GameMode: Any", "DealNDamage"},
             std::pair{"CompleteNTasks: FeatureWithTasks: SeasonPass", "CompleteNTasks:Feature:SeasonPass;"},
             std::pair{"DealNDamageByCritToEnemyType: GameMode: Saga BattleCount: InOneBattle. EnemyType: Boss.",
                       "DealNDamageByCritToEnemyType:EnemyType:Boss;BattleCount:InOneBattle;GameMode:Saga;"},
         })
        EXPECT_EQ(Parse(cell)->AnalyticsInfo(), info);
}

TEST(TaskConfigs, ReportErrorsToDesigners) {
    for (const auto& [cell, error] : {
             std::pair{"dealNDamage", "Invalid task config: dealNDamage, no registered parser found for the task"},
             std::pair{"DealNDamage: EnemyType: Boss", "DealNDamageTaskConfig has unhandled task modifiers amount: 1"},
             std::pair{"DealNDamage: GameMode: Saga. GameMode: Tournament",
                       "DealNDamageTaskConfig has unhandled task modifiers amount: 1"},
             std::pair{"KillNEnemiesOfType: EnemyType: Boss. Colour: Red",
                       "Unsupported task modifier: Colour in task config: KillNEnemiesOfTypeTaskConfig"},
             std::pair{"DealNDamageByElementToEnemyType: GameMode: Saga",
                       "No modifier: ElementTypeTaskModifier for task: DealNDamageByElementToEnemyTypeTaskConfig "
                       "configured, but it's mandatory"},
             std::pair{"CompleteNLevels", "No modifier: FeatureWithLevelsTaskModifier for task: "
                                          "CompleteNLevelsTaskConfig configured, but it's mandatory"},
         })
        EXPECT_THAT(ErrorOf(cell), testing::StartsWith(error));
    EXPECT_NE(ErrorOf("SpendNCurrency: CurrencyType: vuvo"), "none");
    EXPECT_EQ(Parse("KillNEnemiesOfType: EnemyType: Any")->FindProblem(),
              "KillNEnemiesOfTypeTaskConfig must have specific EnemyType setup, not any or null");
    EXPECT_EQ(Parse("DealNDamageByElementToEnemyType: ElementType: Fire EnemyType: Robot")->FindProblem(),
              std::nullopt);
}

} // namespace vettle
