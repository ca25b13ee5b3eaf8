#include "Tests/App/SimulatedPlayer.h"

#include "Platform/Engine/Core/Loop.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct CampaignBalance : testing::Test {
    static int Players(int usual) {
        const char* const asked = std::getenv("VETTLE_PLAYERS"); // 100 tell more, and take a minute
        return asked ? std::atoi(asked) : usual;
    }

    Loop loop;
};

void Print(MapSectorType sector, const std::vector<std::unique_ptr<SimulatedPlayer>>& players) {
    std::printf("%-12s %5s %8s %8s %8s %8s %8s\n", std::string(ToName(sector)).c_str(), "won", "attempts", "defeats",
                "power", "stars", "minutes");
    for (int level = 1; level <= 12; ++level) {
        LevelStory sum;
        int won = 0;
        for (const auto& player : players) {
            const auto found = player->story.find({sector, level});
            if (found == player->story.end()) continue;
            const LevelStory& one = found->second;
            won += one.power > 0;
            sum.attempts += one.attempts;
            sum.defeats += one.defeats;
            sum.power += one.power;
            sum.stars += one.stars;
            sum.minutes += one.minutes;
        }
        const double count = std::max(1, won);
        std::printf("%-12d %5d %8.1f %8.1f %8.0f %8.1f %8.0f\n", level, won, sum.attempts / count, sum.defeats / count,
                    sum.power / count, sum.stars / count, sum.minutes / count);
    }
}

// A table tells how each level went. Where the power of a level stands, the squad that won it had as much.
TEST_F(CampaignBalance, NewPlayersLoseOnceInAWhileAndReachTheEndOfEachSector) {
    std::vector<std::unique_ptr<SimulatedPlayer>> players;
    for (int seed = 1; seed <= Players(10); ++seed) players.push_back(std::make_unique<SimulatedPlayer>(seed));
    const auto count = std::ssize(players);
    for (const auto& [sector, days] :
         {std::pair{MapSectorType::Junkyard, 2}, {MapSectorType::GarageSales, 5}, {MapSectorType::Downtown, 10}}) {
        int arrived = 0, undefeated = 0, stuck = 0;
        double hours = 0;
        for (const auto& player : players) {
            arrived += player->PlaySector(sector, days);
            hours += player->Days() * 24 / static_cast<double>(count);
            int defeats = 0;
            for (const auto& [level, story] : player->story) defeats += story.defeats;
            undefeated += defeats == 0;
            stuck += player->stepsMissing;
        }
        Print(sector, players);
        std::printf("%d of %td reach the end, %.1f hours after their start; %d never lost\n\n", arrived, count, hours,
                    undefeated);
        EXPECT_GE(arrived * 10, count * 9);
        EXPECT_LE(undefeated * 10, count);
        EXPECT_EQ(stuck, 0);
    }
}

} // namespace
} // namespace vettle
