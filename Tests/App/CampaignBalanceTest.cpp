#include "Platform/Engine/Core/Loop.h"
#include "Simulation/SimulatedMonth.h"
#include "Tests/App/AskedFor.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

// Three visits a day, and a table that tells how each level went. Where the power of a level stands, the squad that won
// it had as much.
TEST(CampaignBalance, NewPlayersLoseOnceInAWhileAndReachTheEndOfEachSector) {
    const Loop loop;
    SimulatedPlayers players = MakeSimulatedPlayers(AskedFor("VETTLE_PLAYERS", 3)); // 100 tell more, and take a minute
    const auto count = std::ssize(players);
    struct Part {
        MapSectorType sector;
        int days; // since his start
        bool isForBeginners = false;
    };
    int lived = 0;
    // A week is meant, and a day more bears what changes from week to week.
    for (const Part& part : {Part{MapSectorType::Junkyard, 2, true}, Part{MapSectorType::GarageSales, 8}}) {
        Live(kThreeVisits, players, part.days - std::exchange(lived, part.days));
        const std::string name = Format("{0} Easy", part.sector);
        PrintFights(players, name);
        int arrived = 0, challenged = 0;
        for (const auto& player : players) {
            arrived += player->story[name + " 12"].day > 0;
            int defeats = 0;
            for (int level = 7; level <= 12; ++level) defeats += player->story[Format("{0} {1}", name, level)].defeats;
            challenged += defeats > 0;
        }
        std::printf("%d of %td have reached the end, %d have lost from level 7 on\n\n", arrived, count, challenged);
        EXPECT_GE(arrived * 10, count * 9);
        if (!part.isForBeginners) EXPECT_GE(challenged * 3, count);
    }
}

} // namespace
} // namespace vettle
