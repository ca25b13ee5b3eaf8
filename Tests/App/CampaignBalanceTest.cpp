#include "Platform/Engine/Core/Loop.h"
#include "Tests/App/SimulatedMonth.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

constexpr int kLevels = 12; // of each sector

void Print(MapSectorType sector, const SimulatedPlayers& players) {
    std::printf("%-12s %5s %8s %8s %8s %8s %8s\n", std::string(ToName(sector)).c_str(), "won", "attempts", "defeats",
                "power", "stars", "day");
    for (int level = 1; level <= kLevels; ++level) {
        LevelStory sum;
        int won = 0;
        for (const auto& player : players) {
            const LevelStory& one = player->story[{sector, level}];
            won += one.stars > 0;
            sum.attempts += one.attempts;
            sum.defeats += one.defeats;
            sum.power += one.power;
            sum.stars += one.stars;
            sum.day += one.day;
        }
        const double count = std::max(1, won);
        std::printf("%-12d %5d %8.1f %8.1f %8.0f %8.1f %8.1f\n", level, won, sum.attempts / count, sum.defeats / count,
                    sum.power / count, sum.stars / count, sum.day / count);
    }
}

// Three visits a day, and a table that tells how each level went. Where the power of a level stands, the squad that won
// it had as much.
TEST(CampaignBalance, NewPlayersLoseOnceInAWhileAndReachTheEndOfEachSector) {
    const Loop loop;
    SimulatedPlayers players = MakeSimulatedPlayers(AskedFor("VETTLE_PLAYERS", 3)); // 100 tell more, and take a minute
    const auto count = std::ssize(players);
    struct Part {
        MapSectorType sector;
        int days; // since his start
    };
    int lived = 0;
    for (const Part& part : {Part{MapSectorType::Junkyard, 2}, Part{MapSectorType::GarageSales, 6}}) {
        Live(kThreeVisits, players, part.days - std::exchange(lived, part.days));
        Print(part.sector, players);
        int arrived = 0, challenged = 0;
        for (const auto& player : players) {
            arrived += player->story[{part.sector, kLevels}].stars > 0;
            int defeats = 0;
            for (int level = 4; level <= 9; ++level) defeats += player->story[{part.sector, level}].defeats;
            challenged += defeats > 0;
        }
        std::printf("%d of %td have reached the end, %d have lost between levels 4 and 9\n\n", arrived, count,
                    challenged);
        EXPECT_GE(arrived * 10, count * 9);
        EXPECT_GT(challenged * 2, count);
    }
}

} // namespace
} // namespace vettle
