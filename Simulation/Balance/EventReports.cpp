// Reports the players' progress in their First Week, and the damage of their squads to each boss.
#include "Gameplay/Battles/BossFightSkip.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Battles/SquadSnapshot.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "Simulation/Balance/Balance.h"
#include "Simulation/SimulatedPlayer.h"

namespace vettle {
namespace {

constexpr std::array kHoursAway{10, 5, 8}; // before each visit of a day

const DayByDayEventModel* FirstWeekOf(const PlayerModel& player) {
    for (const DayByDayEventModel* event : EventsOf<DayByDayEventModel>(player))
        if (event->IsUserRelativeEvent()) return event;
    return nullptr;
}

std::int64_t EstimateDamage(SimulatedPlayer& player, const BossFightEventContent& event) {
    List<ModuleTemplateId> skeletons = Empty;
    for (const auto& robot : player.Robots().robots)
        if (skeletons.Size() < 3) skeletons.Add(robot->skeletonModuleId);
    Squad squad = CreateSquad(player, skeletons);
    ApplySquadBonus(squad, *player.Config().powerConstants);
    List<AbilityId> abilities = Empty;
    for (const auto& ability :
         GameContent::Get().data->Find<EnemyStaticData>(event.bossNpcTemplateId.AsText())->abilityStaticData)
        abilities.Add(AbilityId(ability->id));
    const auto estimate = EstimateBossFight(player.Config(), event, abilities, squad);
    return estimate ? estimate->baseBattleDamage : 0;
}

} // namespace

// Prints a line for each task: the share of players who completed it on its own day, and the share who completed it at
// all.
BalanceProblems ReportFirstWeek(const SimulationSize& size) {
    const Loop loop;
    struct Task {
        std::string text;
        int onItsDay = 0, done = 0;
    };
    std::map<std::pair<int, int>, Task> tasks; // by day and position
    std::map<int, int> points;                 // number of players by their final points
    for (int i = 0; i < size.players; ++i) {
        SimulatedPlayer player(size.firstSeed + i);
        std::set<std::pair<int, int>> done;
        int earned = 0;
        for (int day = 1; day <= size.days; ++day)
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
        std::printf("%4d %-60s %7d%% %7d%%\n", place.first + 1, task.text.c_str(), task.onItsDay * 100 / size.players,
                    task.done * 100 / size.players);
    for (const auto& [amount, players] : points) std::printf("%d players have %d points\n", players, amount);
    BalanceProblems problems;
    for (const auto& [place, task] : tasks)
        if (task.done == 0) problems.push_back("no simulated player has completed the task " + task.text);
    return problems;
}

// Measures squads on the day on which the boss is unlocked, after 10 days and after 28 days. Each squad should reach
// the first reward in its first fight.
BalanceProblems ReportBosses(const SimulationSize& size) {
    constexpr int kFights = 100;
    const Loop loop;
    const auto& templates = dynamic_cast<const ServerGameConfig&>(*GameContent::Get().server).bossFightTemplates;
    BalanceProblems problems;
    SimulatedPlayer player(size.firstSeed);
    std::printf("%-12s %-8s %8s %8s %8s %8s %8s\n", "boss", "squad", "power", "least", "mean", "most", "estimate");
    for (const double until : {0.0, 10.0, 28.0}) {
        while (player.Days() < until || !player.LiveOpsProgress().bossFightFeatureUnlocked)
            for (const int hours : kHoursAway) player.Visit(ModelDuration{3'600'000} * hours);
        const std::string day = Format("day {0}", static_cast<int>(player.Days()));
        for (const auto& boss : templates) {
            BossFightEventModel event;
            event.content = *boss.content;
            std::int64_t least = std::numeric_limits<std::int64_t>::max(), most = 0, sum = 0;
            for (int seed = 1; seed <= kFights; ++seed) {
                const BossFightOutcome outcome =
                    FightBoss({.squad = player.Squad(), .level = {}}, event, player.Config(), {seed, seed},
                              std::make_shared<BattlePresentation>());
                const std::int64_t damage =
                    boss.content->GetBattleDamage(player.Config(), outcome.wave, outcome.waveDamage, false);
                least = std::min(least, damage), most = std::max(most, damage), sum += damage;
            }
            const std::string id = boss.templateId.String();
            std::printf("%-12s %-8s %8d %8lld %8lld %8lld %8lld\n", id.c_str(), day.c_str(), player.TotalPower(),
                        static_cast<long long>(least), static_cast<long long>(sum / kFights),
                        static_cast<long long>(most), static_cast<long long>(EstimateDamage(player, *boss.content)));
            if (least < event.FindRewardsConfig(player)->milestones.First()->damageThreshold)
                problems.push_back(Format("{0}, {1}: some fights don't reach the first reward", id, day));
        }
    }
    return problems;
}

} // namespace vettle
