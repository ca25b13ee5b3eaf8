// How players fare in their first month: what they win, own and get, what each visit has to offer, whether the powers
// before a fight tell the truth, and what each part of the game is worth. `Tools/month` tells all of it.
#include "Platform/Engine/Core/Loop.h"
#include "Services/Map/LevelProvider.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Battles/BattleData.h"
#include "Simulation/SimulatedMonth.h"
#include "Tests/App/AskedFor.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

constexpr int kUntunedSeed = 101; // the fights are tuned on players 1 to 10

SimulatedPlayers MakeStrangers(int count = 5) {
    return MakeSimulatedPlayers(AskedFor("VETTLE_PLAYERS", count), AskedFor("VETTLE_SEED", kUntunedSeed));
}

TEST(MonthBalance, EachVisitBringsAVictoryOrABetterModule) {
    const Loop loop;
    for (const bool playsWell : {false, true}) {
        SimulatedLife life = kThreeVisits;
        life.habits.playsWell = playsWell;
        SimulatedPlayers players = MakeSimulatedPlayers(1, playsWell ? 2 : 1);
        Live(life, players, 3);
        EXPECT_EQ(players.front()->deeds.idleVisits, 0);
    }
}

struct AMonth : testing::TestWithParam<std::tuple<bool, const SimulatedLife*>> {};

TEST_P(AMonth, DISABLED_HasSomethingForEachVisit) {
    const Loop loop;
    const int days = AskedFor("VETTLE_DAYS", 30);
    const auto& [playsWell, visits] = GetParam();
    SimulatedLife life = *visits;
    life.habits.playsWell = playsWell;
    std::printf("\n%s, ", playsWell ? "played well" : "left to the robots");
    SimulatedPlayers players = MakeStrangers();
    const auto idle = [](SimulatedPlayer& player) { return player.deeds.idleVisits; };
    double idleBefore = 0;
    Live(life, players, days, [&](double day) {
        if (day < 14) idleBefore = MeanOf(players, idle);
    });
    PrintRefusals(players);
    PrintIncome(players, days);
    const double idleVisits = MeanOf(players, idle) - idleBefore;
    const double share = idleVisits / static_cast<double>((days - 14) * std::ssize(life.visits));
    std::printf("from the third week on %.0f %% of the visits bring neither a victory nor a better module\n",
                share * 100);
    if (life.visits.size() > 3) return; // who is always there sees everything sooner
    EXPECT_LT(share, 1.0 / 3);
    int finished = 0;
    for (const auto& player : players) finished += player->LevelsWon() == 3 * 36;
    EXPECT_LE(finished * 2, std::ssize(players)) << "nothing is left to win";
}

INSTANTIATE_TEST_SUITE_P(Tables, AMonth,
                         testing::Combine(testing::Bool(), testing::Values(&kOneVisit, &kThreeVisits, &kTenVisits)));

// The powers before a fight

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
    int fights = 0, alone = 0, steered = 0;
    double skipped = 0;
};

using VictoriesByShare = std::map<int, Victories>; // of the own power, in tenths, that the enemy has

void Meet(const SeenFight& fight, const RobotContainers& squad, int ours, VictoriesByShare& victories) {
    const int tenths = static_cast<int>(std::lround(10.0 * fight.power / ours));
    if (tenths < 6 || tenths > 14 || tenths % 2 != 0) return;
    const SharedGameConfig& config = *GameContent::Get().config;
    Victories& seen = victories[tenths];
    const FightSeeds seeds{++seen.fights, ours};
    FightSides sides{.squad = squad, .level = fight.level, .opponents = fight.opponents};
    seen.alone += FightSimulation(sides, config, seeds).Result().IsWon();
    sides.player = PlayWell;
    seen.steered += FightSimulation(sides, config, seeds).Result().IsWon();
    const Fix64 power = ours * config.globalOptions.skipBattlePlayerPowerFactor;
    seen.skipped += SkipBattleVictoryChance(config, power, fight.power).ToFloat();
}

// One squad wins a quarter of its even fights and the next one three quarters, as their elements and skills will have
// it, so it takes many players to judge the powers.
TEST(MonthBalance, DISABLED_EqualPowersAreAnEvenFightAndASkipWinsAsOften) {
    const Loop loop;
    const std::vector<SeenFight> levels = AllLevels();
    std::map<std::string, VictoriesByShare> victories; // by mode
    SimulatedPlayers players = MakeStrangers(40);
    for (int day = 1; day <= AskedFor("VETTLE_DAYS", 30); ++day)
        for (const auto& player : players) {
            for (const int hour : kThreeVisits.visits) player->VisitOn(day - 1 + hour / 24.0);
            if (day % 3 != 1) continue;
            const RobotContainers squad = player->Squad();
            const int ours = GetSquadPower(squad);
            for (const SeenFight& fight : levels) Meet(fight, squad, ours, victories[fight.mode]);
            for (const RobotContainers& enemy : player->LeagueOpponents())
                Meet({.mode = "league", .power = GetSquadPower(enemy), .opponents = enemy}, squad, ours,
                     victories["league"]);
        }
    std::printf("\n%-8s %8s %8s %8s %8s %8s   victories, by the enemy's share of the own power\n", "", "share",
                "fights", "alone", "steered", "skipped");
    VictoriesByShare all;
    for (const auto& [mode, byShare] : victories)
        for (const auto& [tenths, seen] : byShare) {
            std::printf("%-8s %8.1f %8d %7.0f%% %7.0f%% %7.0f%%\n", mode.c_str(), tenths / 10.0, seen.fights,
                        100.0 * seen.alone / seen.fights, 100.0 * seen.steered / seen.fights,
                        100.0 * seen.skipped / seen.fights);
            Victories& sum = all[tenths];
            sum.fights += seen.fights;
            sum.alone += seen.alone;
            sum.steered += seen.steered;
            sum.skipped += seen.skipped;
        }
    const auto alone = [&](int tenths) { return 1.0 * all[tenths].alone / all[tenths].fights; };
    EXPECT_GT(alone(8), 0.75);
    EXPECT_NEAR((alone(10) + 1.0 * all[10].steered / all[10].fights) / 2, 0.5, 0.12); // some steer, some don't
    EXPECT_LT(alone(12), 0.35);
    for (const auto& [tenths, seen] : all) EXPECT_NEAR(seen.skipped / seen.fights, alone(tenths), 0.15) << tenths;
}

// What each part is worth

TEST(MonthBalance, DISABLED_EachPartOfTheGameIsFelt) {
    const Loop loop;
    struct Case {
        const char* name;
        std::set<Pastime> without = {};
        std::vector<std::pair<int, const char*>> purchases = {};
    };
    const std::vector<Case> cases{
        Case{"everything"},
        Case{"no Vuvo spent", {Pastime::Vuvo}},
        Case{"no artifacts", {Pastime::Artifacts}},
        Case{"no towers", {Pastime::Towers}},
        Case{"no league", {Pastime::League}},
        Case{"no boss", {Pastime::Boss}},
        Case{"no events at all", {Pastime::Events}},
        Case{"$9.99 on day 25", {}, {{25, "vuvo_1200"}}},
    };
    std::printf("\n%-20s %8s %8s %8s   on the last day, three visits a day, played well\n", "", "power", "levels",
                "rooms");
    double whole = 0;
    for (const Case& c : cases) {
        SimulatedPlayers players = MakeStrangers();
        for (const auto& player : players) player->habits = {.playsWell = true, .without = c.without};
        for (int day = 1; day <= AskedFor("VETTLE_DAYS", 30); ++day)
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
}

} // namespace
} // namespace vettle
