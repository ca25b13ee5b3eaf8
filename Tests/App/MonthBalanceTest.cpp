// How players fare in their first month: what they win, own and get, what each visit has to offer, whether the powers
// before a fight tell the truth, and what each part of the game is worth. `Tools/month` tells all of it.
#include "Platform/Engine/Core/Loop.h"
#include "Services/Map/LevelProvider.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Battles/BattleData.h"
#include "Tests/App/AskedFor.h"
#include "Tests/App/SimulatedMonth.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

constexpr int kUntunedSeed = 101; // the fights are tuned on players 1 to 10

SimulatedPlayers MakeStrangers() {
    return MakeSimulatedPlayers(AskedFor("VETTLE_PLAYERS", 5), AskedFor("VETTLE_SEED", kUntunedSeed));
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
    int power = 0;
    LevelContainer level;
};

std::vector<SeenFight> AllFights() {
    std::vector<SeenFight> fights;
    for (const char* sector : {"Junkyard", "GarageSales", "Downtown"})
        for (int number = 1; number <= 12; ++number)
            for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>()) {
                const Text name(Format("{0}_{1}", sector, number));
                LevelContainer level =
                    ToLevelContainer(*GameContent::Get().data->Find<LevelStaticData>(name), difficulty);
                fights.push_back({level.power, std::move(level)});
            }
    const SharedGameConfig& config = *GameContent::Get().config;
    for (const TowerConfig* tower : GetTowers(config))
        for (int index = 0; index < GetTowerRoomCount(config, tower->towerId); ++index) {
            const ITowerRoomConfig& room = *FindTowerRoom(config, tower->towerId, index);
            fights.push_back({room.power, ToLevel(room)});
        }
    return fights;
}

struct Victories {
    int fights = 0, alone = 0, steered = 0;
    double skipped = 0;
};

// By the enemy's share of the own power, in tenths.
TEST(MonthBalance, DISABLED_EqualPowersAreAnEvenFight) {
    const Loop loop;
    const SharedGameConfig& config = *GameContent::Get().config;
    const std::vector<SeenFight> fights = AllFights();
    std::map<int, Victories> byShare;
    SimulatedPlayers players = MakeStrangers();
    const auto meet = [&](const SimulatedPlayer& player) {
        const RobotContainers squad = player.Squad();
        const int ours = GetSquadPower(squad);
        for (const SeenFight& fight : fights) {
            const double share = 10.0 * fight.power / ours;
            const int tenths = static_cast<int>(std::lround(share));
            if (tenths < 6 || tenths > 14 || tenths % 2 != 0) continue;
            Victories& seen = byShare[tenths];
            const FightSeeds seeds{++seen.fights, ours};
            seen.alone += FightSimulation({.squad = squad, .level = fight.level}, config, seeds).Result().IsWon();
            seen.steered += FightSimulation({.squad = squad, .level = fight.level, .player = PlayWell}, config, seeds)
                                .Result()
                                .IsWon();
            seen.skipped += SkipBattleVictoryChance(config, ours, fight.power).ToFloat();
        }
    };
    for (int day = 1; day <= AskedFor("VETTLE_DAYS", 30); ++day)
        for (const auto& player : players) {
            for (const int hour : kThreeVisits.visits) player->VisitOn(day - 1 + hour / 24.0);
            if (day % 3 == 1) meet(*player);
        }
    std::printf("\n%8s %8s %8s %8s %8s   victories, by the enemy's share of the own power\n", "share", "fights",
                "alone", "steered", "skipped");
    for (const auto& [tenths, seen] : byShare)
        std::printf("%8.1f %8d %7.0f%% %7.0f%% %7.0f%%\n", tenths / 10.0, seen.fights, 100.0 * seen.alone / seen.fights,
                    100.0 * seen.steered / seen.fights, 100.0 * seen.skipped / seen.fights);
    const auto alone = [&](int tenths) { return 1.0 * byShare[tenths].alone / byShare[tenths].fights; };
    EXPECT_GT(alone(8), 0.75);
    EXPECT_NEAR(alone(10), 0.5, 0.12);
    EXPECT_LT(alone(12), 0.35);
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
