// The game rules, with an advanced player and the game's own tables.
#include "App/GameConfiguration.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Services/AutoEquip/AutoEquipRunner.h"
#include "SharedCode/Battles/SquadSnapshot.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Tasks/TaskFacts.h"
#include "SharedCode/Tasks/TaskRules.h"

#include <benchmark/benchmark.h>

namespace vettle {
namespace {

// Owns every module of the game, and a complete robot for each skeleton.
struct GrownPlayer : PlayerModel {
    GrownPlayer() {
        static const std::shared_ptr<const SharedConfigBase> config = LoadGameConfig().shared;
        SetActiveConfig(config);
        StartClock(EpochTime(1'700'000'000'000));
        GameInitializeNewPlayerModel(Now(), {}, "Rusty");
        for (const ModuleSharedData& module : Config().modulesConfig)
            Inventory().AddModule(*this, module.templateId, 5, CheatRewardSource);
        for (const ModuleSharedData& module : Config().modulesConfig)
            if (module.type == ModuleType::Skeleton) skeletons.Add(module.templateId);
        for (const ModuleTemplateId& skeleton : skeletons)
            Robots().robots.Add(RobotSaveData(skeleton.String(), skeleton));
        for (const ModuleSharedData& module : Config().modulesConfig)
            for (const ModuleTemplateId& skeleton : skeletons)
                (void)AttachModuleAction(skeleton.AsText(), module.templateId).Execute(*this, true);
    }
    List<ModuleTemplateId> skeletons = Empty;
};

void GetPowerOfSquad(benchmark::State& state) {
    GrownPlayer player;
    Squad squad = CreateSquad(player, {player.skeletons[0], player.skeletons[1], player.skeletons[2]});
    for (auto _ : state) benchmark::DoNotOptimize(GetSquadPower(squad, *player.Config().powerConstants));
}
BENCHMARK(GetPowerOfSquad);

// Searches all modules, at many levels and ranks. With `all`, the search leaves out no module in advance.
void FindBestModules(benchmark::State& state) {
    GrownPlayer player;
    AutoEquipRequest request{.skeleton = *player.Inventory().FindModule(player.skeletons[0]),
                             .config = std::static_pointer_cast<const SharedGameConfig>(player.ActiveConfig())};
    request.searchOptions.usePowerEnergyFront = state.range(1) == 0;
    for (const Owned<ModuleSaveData>& owned : player.Inventory().modules) {
        ModuleSaveData& module = request.candidates.emplace_back(*owned);
        const int number = static_cast<int>(request.candidates.size());
        module.level = number * 7 % (module.sharedData->GetMaxLevel() + 1);
        module.rank = number * 5 % module.sharedData->ranks->rankData.Size();
    }
    Loop loop;
    AutoEquipOutcome outcome;
    for (auto _ : state) {
        const auto search = RunAutoEquipAsync({}, request, {.useThreadPool = state.range(0) != 0});
        for (; !search.IsDone(); std::this_thread::yield()) loop.Frame({});
        outcome = search.Result();
    }
    state.counters["rated"] = static_cast<double>(outcome.statistics.evaluatedCombinations);
    state.counters["power"] = outcome.bestPower;
}
BENCHMARK(FindBestModules)
    ->ArgNames({"threads", "all"})
    ->ArgsProduct({{0, 1}, {0, 1}})
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

void ReportFactToSixtyTasks(benchmark::State& state) {
    DayByDayEventContent content;
    DayByDayChapter chapter;
    for (int i = 0; i < 60; ++i) {
        DayByDayTaskSettings task;
        task.taskTarget = std::numeric_limits<int>::max();
        task.taskConfig =
            RuleOf(ValuesOf<TaskType>()[static_cast<std::size_t>(i) % ValuesOf<TaskType>().size()]).make();
        chapter.tasks.Add(task);
    }
    content.chapters.Add(chapter);
    content.userRelativeEventDuration = ModelDuration(std::chrono::hours(24));
    DayByDayEventModel event;
    event.id = {1, 1};
    event.content = content;
    event.phase = LiveOpsEventPhase::NormalActive;

    GrownPlayer player;
    player.Events().Add(event.id, event);
    auto& added = *player.Events().Find(event.id)->As<DayByDayEventModel>();
    added.SetEventStartedForUser(player);
    added.Tick(player);
    if (added.unlockedChapters.IsEmpty()) return state.SkipWithError("no task is open");
    for (auto _ : state) player.PublishTaskUpdateData(BattleEnemyKilled{GameMode::Saga, EnemyType::Robot});
}
BENCHMARK(ReportFactToSixtyTasks);

void BuildConfiguration(benchmark::State& state) {
    for (auto _ : state) {
        ConfigValidationResult problems;
        benchmark::DoNotOptimize(BuildGameConfigs(SourceFetcherProvider(ConfigTablesFolder()), problems).shared);
        if (problems.ErrorCount() > 0) state.SkipWithError("the tables have errors");
    }
}
BENCHMARK(BuildConfiguration)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace vettle
