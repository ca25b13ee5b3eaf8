#include "Platform/Engine/Core/Loop.h"
#include "Simulation/SimulatedMonth.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(MonthBalance, EveryVisitBringsAVictoryOrABetterModule) {
    const Loop loop;
    for (const bool playsWell : {false, true}) {
        SimulatedLife life = kThreeVisits;
        life.habits.playsWell = playsWell;
        SimulatedPlayers players = MakeSimulatedPlayers(1, playsWell ? 2 : 1);
        SimulateDays(life, players, 3);
        EXPECT_EQ(players.front()->playerTotals.idleVisits, 0);
    }
}

} // namespace vettle
