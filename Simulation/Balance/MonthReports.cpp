// Reports the first month of the players: victories, possessions and income, what each visit offers, whether the
// displayed powers predict the result of a fight, how long players wait for a victory, and how much each feature
// contributes.
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Values/Format.h"
#include "Services/Map/LevelProvider.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "Simulation/Balance/AbilityGroups.h"
#include "Simulation/Balance/Balance.h"
#include "Simulation/SimulatedMonth.h"

namespace vettle {
namespace {

// Returns the share of visits from the third week on that bring neither a victory nor a better module.
double SimulateAndPrint(const SimulatedLife& life, SimulatedPlayers& players, int days) {
    const auto idle = [](SimulatedPlayer& player) { return player.playerTotals.idleVisits; };
    double idleBefore = 0;
    SimulateDays(life, players, days, [&](double day) {
        if (day < 14) idleBefore = MeanOf(players, idle);
    });
    PrintRefusals(players);
    PrintIncome(players, days);
    const double idleVisits = MeanOf(players, idle) - idleBefore;
    return idleVisits / static_cast<double>((days - 14) * std::ssize(life.visits));
}

// The powers that players see before a fight

struct SeenFight {
    const char* mode;
    int power = 0;
    LevelContainer level = {};
    RobotContainers opponents = {};
};

std::vector<SeenFight> AllLevels() {
    std::vector<SeenFight> fights;
    for (const char* sector : {"Junkyard", "GarageSales", "Downtown"})
        for (int number = 1; number <= 12; ++number)
            for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>()) {
                const Text name(Format("{0}_{1}", sector, number));
                LevelContainer level =
                    ToLevelContainer(*GameContent::Get().data->Find<LevelStaticData>(name), difficulty);
                fights.push_back({"campaign", level.power, std::move(level)});
            }
    const SharedGameConfig& config = *GameContent::Get().config;
    for (const TowerConfig* tower : GetTowers(config))
        for (int index = 0; index < GetTowerRoomCount(config, tower->towerId); ++index) {
            const ITowerRoomConfig& room = *FindTowerRoom(config, tower->towerId, index);
            fights.push_back({"tower", room.power, ToLevel(room)});
        }
    return fights;
}

struct Victories {
    int fights = 0, automatic = 0, controlled = 0;
    double skipped = 0;
};

using VictoriesByShare = std::map<int, Victories>; // by the enemy's share of the player's own power, in tenths

void MeasureFight(const SeenFight& fight, const RobotContainers& squad, int playerPower, VictoriesByShare& victories) {
    const int tenths = static_cast<int>(std::lround(10.0 * fight.power / playerPower));
    if (tenths < 6 || tenths > 14 || tenths % 2 != 0) return;
    const SharedGameConfig& config = *GameContent::Get().config;
    Victories& seen = victories[tenths];
    const FightSeeds seeds{++seen.fights, playerPower};
    FightSides sides{.squad = squad, .level = fight.level, .opponents = fight.opponents};
    seen.automatic += FightSimulation(sides, config, seeds).Result().IsWon();
    sides.player = PlayWell;
    seen.controlled += FightSimulation(sides, config, seeds).Result().IsWon();
    const Fix64 power = playerPower * config.globalOptions->skipBattlePlayerPowerFactor;
    seen.skipped += SkipBattleVictoryChance(config, power, fight.power).ToFloat();
}

// Also adds the fights at equal power to `equal`, as the robots fight them alone.
void MeasureLevels(const std::vector<SeenFight>& levels, const RobotContainers& squad, int playerPower,
                   std::map<std::string, VictoriesByShare>& victories, EqualFights& equal) {
    for (const auto& robot : squad)
        for (const auto& ability : robot->GetSkills()) equal.abilities.insert(ability->Config().abilityId.String());
    for (const SeenFight& fight : levels) {
        VictoriesByShare& byShare = victories[fight.mode];
        const Victories before = byShare[10];
        MeasureFight(fight, squad, playerPower, byShare);
        equal.fights += byShare[10].fights - before.fights;
        equal.victories += byShare[10].automatic - before.automatic;
    }
}

void PrintAbilities(std::span<const AbilityGroup> groups) {
    std::printf("\n%-16s %11s %11s %11s %11s   victories at equal power, by the number of robots with the ability\n",
                "", "none", "one", "two", "three");
    for (const AbilityGroup& group : groups) {
        if (group.wearers == 0) std::printf("%-16s", group.ability.c_str());
        if (group.isKnown)
            std::printf(" %4.0f%% (%2.0f%%)", 100 * group.victories, 100 * group.everyone);
        else
            std::printf(" %11s", "few");
        if (group.wearers == GameConfig::MaxRobotsPerSquad) std::printf("\n");
    }
}

std::string DescribeUnfair(const AbilityGroup& group) {
    const std::string squads = group.wearers == 0
                                   ? Format("without {0}", group.ability)
                                   : Format("with {0} on {1} of their robots", group.ability, group.wearers);
    return Format("equal powers are no even fight for squads {0}: they win {1} %", squads,
                  std::lround(100 * group.victories));
}

// How long players wait for a new victory

constexpr double kLongWait = 3.5, kTooLongWait = 10; // days

struct Waits {
    int players = 0, tooLong = 0;
    double sum = 0, longest = 0; // days
};

// Returns the waits by the fight that ended them. The last wait of each player ends with the simulation.
std::map<std::string, Waits> FindWaits(const SimulatedPlayers& players, int days) {
    std::map<std::string, Waits> waits;
    for (const auto& player : players) {
        std::map<double, std::string> victories{{days, "(no victory)"}};
        for (const auto& [name, fight] : player->fightHistory)
            if (fight.day > 0) victories.emplace(fight.day, name);
        double last = 0;
        for (const auto& [day, name] : victories) {
            const double wait = day - std::exchange(last, day);
            if (wait < kLongWait) continue;
            Waits& sum = waits[name];
            ++sum.players;
            sum.tooLong += wait >= kTooLongWait;
            sum.sum += wait;
            sum.longest = std::max(sum.longest, wait);
        }
    }
    return waits;
}

} // namespace

BalanceProblems ReportWaits(const SimulationSize& size) {
    const Loop loop;
    BalanceProblems problems;
    for (const SimulatedLife* life : {&kOneVisit, &kThreeVisits}) {
        SimulatedPlayers players = MakeSimulatedPlayers(size.players, size.firstSeed);
        SimulateDays(*life, players, size.days);
        std::printf("\n%-24s %8s %8s %8s   days without a new victory, by the fight that ended them\n", life->name,
                    "players", "mean", "most");
        for (const auto& [name, waits] : FindWaits(players, size.days)) {
            std::printf("%-24s %8d %8.1f %8.1f\n", name.c_str(), waits.players, waits.sum / waits.players,
                        waits.longest);
            if (waits.tooLong * 2 > size.players && !name.starts_with('('))
                problems.push_back(Format("{0}: most players wait too long for {1}", life->name, name));
        }
        std::printf("\n");
    }
    return problems;
}

BalanceProblems ReportMonth(const SimulationSize& size) {
    const Loop loop;
    BalanceProblems problems;
    for (const bool playsWell : {false, true})
        for (const SimulatedLife* visits : {&kOneVisit, &kThreeVisits, &kTenVisits}) {
            SimulatedLife life = *visits;
            life.habits.playsWell = playsWell;
            const char* const habit = playsWell ? "played well" : "left to the robots";
            const std::string name = Format("{0}, {1}", habit, life.name);
            std::printf("\n%s, ", habit); // `SimulateDays` completes the line
            SimulatedPlayers players = MakeSimulatedPlayers(size.players, size.firstSeed);
            const double idleShare = SimulateAndPrint(life, players, size.days);
            if (size.days <= 14) continue;
            std::printf("from the third week on %.0f %% of the visits bring neither a victory nor a better module\n",
                        idleShare * 100);
            if (life.visits.size() > 3) continue; // frequent visitors naturally see more idle visits
            if (idleShare >= 1.0 / 3) problems.push_back(name + ": too many visits bring nothing");
            int finished = 0;
            for (const auto& player : players) finished += player->LevelsWon() == 3 * 36;
            if (finished * 2 > std::ssize(players)) problems.push_back(name + ": nothing is left to win");
        }
    return problems;
}

// With equal power, one squad wins a quarter of its fights and another one three quarters, depending on elements and
// skills. Only many players together show whether the powers are right.
BalanceProblems ReportPowers(const SimulationSize& size) {
    const Loop loop;
    const std::vector<SeenFight> levels = AllLevels();
    std::map<std::string, VictoriesByShare> victories; // by mode
    std::vector<EqualFights> equalFights;
    SimulatedPlayers players = MakeSimulatedPlayers(size.players, size.firstSeed);
    for (int day = 1; day <= size.days; ++day)
        for (int i = 0; i < size.players; ++i) {
            SimulatedPlayer* const player = players[i].get();
            for (const int hour : kThreeVisits.visits) player->VisitOn(day - 1 + hour / 24.0);
            if (day % 3 != 1) continue;
            const RobotContainers squad = player->Squad();
            const int playerPower = GetSquadPower(squad);
            MeasureLevels(levels, squad, playerPower, victories, equalFights.emplace_back(i, day));
            for (const RobotContainers& enemy : player->LeagueOpponents())
                MeasureFight({.mode = "league", .power = GetSquadPower(enemy), .opponents = enemy}, squad, playerPower,
                             victories["league"]);
        }
    std::printf("\n%-8s %8s %8s %8s %8s %8s   victories, by the enemy's share of the own power\n", "", "share",
                "fights", "alone", "steered", "skipped");
    VictoriesByShare all;
    for (const auto& [mode, byShare] : victories)
        for (const auto& [tenths, seen] : byShare) {
            if (seen.fights == 0) continue; // in a small simulation
            std::printf("%-8s %8.1f %8d %7.0f%% %7.0f%% %7.0f%%\n", mode.c_str(), tenths / 10.0, seen.fights,
                        100.0 * seen.automatic / seen.fights, 100.0 * seen.controlled / seen.fights,
                        100.0 * seen.skipped / seen.fights);
            Victories& sum = all[tenths];
            sum.fights += seen.fights;
            sum.automatic += seen.automatic;
            sum.controlled += seen.controlled;
            sum.skipped += seen.skipped;
        }
    const std::vector<AbilityGroup> groups = GroupByAbility(equalFights);
    PrintAbilities(groups);

    const auto automatic = [&](int tenths) { return 1.0 * all[tenths].automatic / all[tenths].fights; };
    BalanceProblems problems;
    const auto expect = [&](bool isTrue, const char* problem) {
        if (!isTrue) problems.emplace_back(problem);
    };
    expect(automatic(8) > 0.75, "too few victories against 0.8 of the own power");
    // the mean of both, since only some players control their robots
    const double controlled = 1.0 * all[10].controlled / all[10].fights;
    expect(std::abs((automatic(10) + controlled) / 2 - 0.5) <= 0.12, "equal powers are no even fight");
    expect(automatic(12) < 0.35, "too many victories against 1.2 of the own power");
    for (const auto& [tenths, seen] : all)
        if (std::abs(seen.skipped / seen.fights - automatic(tenths)) > 0.15)
            problems.push_back(
                Format("skipping wins more or less often than fighting against {0} of the own power", tenths / 10.0));
    if (const AbilityGroup* group = FindUnfairGroup(groups)) problems.push_back(DescribeUnfair(*group));
    return problems;
}

BalanceProblems ReportFeatures(const SimulationSize& size) {
    const Loop loop;
    struct Case {
        const char* name;
        std::set<OptionalFeature> ignoredFeatures = {};
        std::vector<std::pair<int, const char*>> purchases = {};
    };
    const std::vector<Case> cases{
        Case{"everything"},
        Case{"no Vuvo spent", {OptionalFeature::Vuvo}},
        Case{"no artifacts", {OptionalFeature::Artifacts}},
        Case{"no towers", {OptionalFeature::Towers}},
        Case{"no league", {OptionalFeature::League}},
        Case{"no boss", {OptionalFeature::Boss}},
        Case{"no events at all", {OptionalFeature::Events}},
        Case{"$9.99 on day 25", {}, {{25, "vuvo_1200"}}},
    };
    std::printf("\n%-20s %8s %8s %8s   on the last day, three visits a day, played well\n", "", "power", "levels",
                "rooms");
    double whole = 0;
    for (const Case& c : cases) {
        SimulatedPlayers players = MakeSimulatedPlayers(size.players, size.firstSeed);
        for (const auto& player : players) player->habits = {.playsWell = true, .ignoredFeatures = c.ignoredFeatures};
        for (int day = 1; day <= size.days; ++day)
            for (const auto& player : players) {
                for (const auto& [when, offer] : c.purchases)
                    if (when == day) player->Buy(OfferId(offer));
                for (const int hour : kThreeVisits.visits) player->VisitOn(day - 1 + hour / 24.0);
            }
        const double power = MeanOf(players, [](SimulatedPlayer& player) { return player.TotalPower(); });
        if (whole == 0) whole = power;
        std::printf("%-20s %8.0f %8.1f %8.1f %+6.1f %%\n", c.name, power,
                    MeanOf(players, [](SimulatedPlayer& player) { return player.LevelsWon(); }),
                    MeanOf(players, [](SimulatedPlayer& player) { return player.TowerRoomsWon(); }),
                    100 * (power / whole - 1));
        std::fflush(stdout);
    }
    return {};
}

} // namespace vettle
