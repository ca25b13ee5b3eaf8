#include "Platform/Engine/Core/Loop.h"
#include "Simulation/SimulatedMonth.h"
#include "Tests/App/GetTestOption.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

// Simulates players with three visits a day, and prints a table of the levels. Its column "power" is the average power
// of the winning squads.
TEST(CampaignBalance, NewPlayersLoseSometimesAndFinishEachSector) {
    const Loop loop;
    // 100 players give better numbers, but take a minute
    SimulatedPlayers players = MakeSimulatedPlayers(GetTestOption("VETTLE_PLAYERS", 3));
    const auto count = std::ssize(players);
    struct Part {
        MapSectorType sector;
        int days; // since the player's first day
        bool isForBeginners = false;
    };
    int lived = 0;
    // The goal is a week. One more day allows for differences between the weeks.
    for (const Part& part : {Part{MapSectorType::Junkyard, 2, true}, Part{MapSectorType::GarageSales, 8}}) {
        SimulateDays(kThreeVisits, players, part.days - std::exchange(lived, part.days));
        const std::string name = Format("{0} Easy", part.sector);
        PrintFights(players, name);
        int arrived = 0, challenged = 0;
        for (const auto& player : players) {
            arrived += player->fightHistory[name + " 12"].day > 0;
            int defeats = 0;
            for (int level = 7; level <= 12; ++level)
                defeats += player->fightHistory[Format("{0} {1}", name, level)].defeats;
            challenged += defeats > 0;
        }
        std::printf("%d of %td have reached the end, %d have lost from level 7 on\n\n", arrived, count, challenged);
        EXPECT_GE(arrived * 10, count * 9);
        if (!part.isForBeginners) EXPECT_GE(challenged * 3, count);
    }
}

} // namespace
} // namespace vettle
