// How players fare in their first month: what they win, own and get, and what each visit has to offer.
#include "Platform/Engine/Core/Loop.h"
#include "Tests/App/SimulatedMonth.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(MonthBalance, EachVisitBringsAVictoryOrABetterModule) {
    const Loop loop;
    SimulatedPlayers players = MakeSimulatedPlayers(2);
    Live(kThreeVisits, players, 3);
    for (const auto& player : players) EXPECT_EQ(player->deeds.idleVisits, 0);
}

// Takes a minute or two.
//     VETTLE_PLAYERS=20 build/tests/AppTests --gtest_also_run_disabled_tests --gtest_filter='*AMonth'
TEST(MonthBalance, DISABLED_AMonth) {
    const Loop loop;
    const int days = AskedFor("VETTLE_DAYS", 30);
    for (const SimulatedLife* life : {&kThreeVisits, &kOneVisit, &kNarrowVisits, &kPayingVisits}) {
        SimulatedPlayers players = MakeSimulatedPlayers(AskedFor("VETTLE_PLAYERS", 5));
        Live(*life, players, days);
        PrintIncome(players, days);
        for (const char* tower : {"General", "Rock", "Paper", "Scissor"}) PrintFights(players, tower);
        int finished = 0;
        for (const auto& player : players) {
            EXPECT_LE(player->deeds.idleVisits, days / 2);
            finished += player->LevelsWon() == 3 * 36;
        }
        EXPECT_LE(finished * 5, std::ssize(players)) << "nothing is left to win";
    }
}

} // namespace
} // namespace vettle
