// For whoever balances the events: how players get on in their First Week, and how far squads get against a boss.
//     VETTLE_PLAYERS=100 build/tests/AppTests --gtest_also_run_disabled_tests --gtest_filter='EventBalance*'
#include "App/GameHost.h"
#include "Features/LiveEvents/BossFight/BossFightEvent.h"
#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "Gameplay/Battles/BossFightBattle.h"
#include "Services/Session/ILiveEventsService.h"
#include "SharedCode/Battles/BossFightBattle.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "Simulation/SimulatedPlayer.h"
#include "Tests/App/AskedFor.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr std::array kHoursAway{10, 5, 8}; // before each visit of a day; the rest of it he plays

const DayByDayEventModel* FirstWeekOf(PlayerModel& player) {
    for (const DayByDayEventModel* event : EventsOf<DayByDayEventModel>(player))
        if (event->IsUserRelativeEvent()) return event;
    return nullptr;
}

// A line for each task: how many have done it on the day on which it came, and how many at all.
TEST(EventBalance, DISABLED_FirstWeek) {
    const Loop loop;
    struct Task {
        std::string text;
        int onItsDay = 0, done = 0;
    };
    std::map<std::pair<int, int>, Task> tasks; // by day and place
    std::map<int, int> points;                 // players by what they have in the end
    const int count = AskedFor("VETTLE_PLAYERS", 10);
    for (int seed = 1; seed <= count; ++seed) {
        SimulatedPlayer player(seed);
        std::set<std::pair<int, int>> done;
        int earned = 0;
        for (int day = 1; day <= 9; ++day)
            for (const int hours : kHoursAway) {
                player.Visit(ModelDuration{3'600'000} * hours);
                const DayByDayEventModel* const week = FirstWeekOf(player);
                if (!week) continue;
                earned = week->dayByDayXPAmount;
                for (int chapter = 0; chapter < week->unlockedChapters.Size(); ++chapter) {
                    const auto& all = week->unlockedChapters[chapter]->taskContainer->tasks;
                    for (int i = 0; i < all.Size(); ++i) {
                        Task& task = tasks[{chapter, i}];
                        task.text = Format("{0} {1}", all[i]->AnalyticsInfo(), all[i]->TargetAmount());
                        if (!all[i]->IsCompleted() || !done.insert({chapter, i}).second) continue;
                        ++task.done;
                        task.onItsDay += chapter == week->unlockedChapters.Size() - 1;
                    }
                }
            }
        ++points[earned];
    }
    std::printf("%4s %-60s %8s %8s\n", "day", "task", "its day", "at all");
    for (const auto& [place, task] : tasks)
        std::printf("%4d %-60s %7d%% %7d%%\n", place.first + 1, task.text.c_str(), task.onItsDay * 100 / count,
                    task.done * 100 / count);
    for (const auto& [amount, players] : points) std::printf("%d players have %d points\n", players, amount);
    for (const auto& [place, task] : tasks) EXPECT_GT(task.done, 0) << task.text;
}

// The press hall as a battle finds it, for squads that come from elsewhere.
struct BossHall {
    BossHall()
        : game({.files = OpenPlayer(), .date = UtcTime(std::chrono::sys_days(std::chrono::January / 7 / 2026))}) {
        game.Run(8s);
        id = Services().liveEvents.GetEventHandler<BossFightEventHandler>().GetActiveEvents().at(0)->id;
        BossFights().SetCurrentSelection(id, "");
        const Task<std::optional<LevelContainer>> loading = BossFights().GetLevelAsync();
        game.RunUntil([&] { return loading.IsDone(); }, 5s);
        level = loading.Result().value();
    }
    std::int64_t DamageOf(RobotContainers squad, int seed) {
        Grant(game, {BossFightTicketReward(1, Event().EventContent()->eventMatchingKey)});
        EventService events;
        const SharedGameConfig& config = Services().backend.Player().Config();
        const StartBossFightBattleAction start(id,
                                               {Services().backend.Player().Robots().robots.First()->skeletonModuleId});
        if (Services().backend.ExecuteAction(start) != ActionResult::Success) throw std::runtime_error("no boss fight");
        Loop::Current().random.Seed(seed);
        const auto battle = std::make_shared<BossFightBattle>(
            BattleSurroundings{.events = events,
                               .config = config,
                               .selectedRobots = squad,
                               .presentation = std::make_shared<BattlePresentation>(),
                               .backend = &Services().backend,
                               .hub = &Services().hub,
                               .bossFight = &BossFights()},
            level, BattleStartParams{config.battleModesConfig[LevelModes::BossFight], seed});
        battle->Initialize();
        for (int i = 0; i < std::ssize(squad); ++i)
            events.Raise(EventType::OnSelectUnit{.state = true, .id = squad[i]->Id(), .index = i});
        battle->enemy->SpawnWave();
        battle->autoplay.isUnlocked = battle->autoplay.isFeatureEnabled = true;
        events.Raise(EventType::OnAutobattleUpdate{.isOn = true});
        events.Raise(EventType::OnStartBattle{});
        battle->Dispose();
        return BossFights().lastResult->battleDamage;
    }
    const BossFightEventModel& Event() const { return *Services().backend.Player().FindEvent<BossFightEventModel>(id); }

    GameHost game;
    ModelGuid id;
    LevelContainer level;
};

std::int64_t EstimateDamage(SimulatedPlayer& player, const BossFightEventContent& event) {
    List<ModuleTemplateId> skeletons = Empty;
    for (const auto& robot : player.Robots().robots)
        if (skeletons.Size() < 3) skeletons.Add(robot->skeletonModuleId);
    Squad squad = CreateSquad(player, skeletons);
    ApplySquadBonus(squad, player.Config().powerConstants);
    List<AbilityId> abilities = Empty;
    for (const auto& ability :
         GameContent::Get().data->Find<EnemyStaticData>(event.bossNpcTemplateId.AsText())->abilityStaticData)
        abilities.Add(AbilityId(ability->id));
    const auto estimate = EstimateBossFight(player.Config(), event, abilities, squad);
    return estimate ? estimate->baseBattleDamage : 0;
}

// A squad that has just unlocked the boss, one after ten days, and one after a month. The first reward comes with the
// first fight.
TEST(EventBalance, DISABLED_Boss) {
    const int fights = AskedFor("VETTLE_FIGHTS", 100);
    std::vector<std::unique_ptr<SimulatedPlayer>> stages;
    std::vector<std::string> names;
    {
        const Loop loop;
        for (const double until : {0.0, 10.0, 28.0}) {
            auto player = std::make_unique<SimulatedPlayer>(1);
            while (player->Days() < until || !player->LiveOpsProgress().bossFightFeatureUnlocked)
                for (const int hours : kHoursAway) player->Visit(ModelDuration{3'600'000} * hours);
            names.push_back(Format("day {0}", static_cast<int>(player->Days())));
            stages.push_back(std::move(player));
        }
    }
    BossHall hall;
    const BossFightRewardsConfig& rewards = *hall.Event().FindRewardsConfig(Services().backend.Player());
    std::printf("%-8s %8s %8s %8s %8s %8s\n", "squad", "power", "least", "mean", "most", "estimate");
    for (std::size_t i = 0; i < stages.size(); ++i) {
        std::int64_t least = std::numeric_limits<std::int64_t>::max(), most = 0, sum = 0;
        for (int seed = 1; seed <= fights; ++seed) {
            const std::int64_t damage = hall.DamageOf(stages[i]->Squad(), seed);
            least = std::min(least, damage), most = std::max(most, damage), sum += damage;
        }
        std::printf("%-8s %8d %8lld %8lld %8lld %8lld\n", names[i].c_str(), stages[i]->TotalPower(),
                    static_cast<long long>(least), static_cast<long long>(sum / fights), static_cast<long long>(most),
                    static_cast<long long>(EstimateDamage(*stages[i], *hall.Event().EventContent())));
        EXPECT_GE(least, rewards.milestones.First()->damageThreshold);
    }
}

} // namespace
} // namespace vettle
