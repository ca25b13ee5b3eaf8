#include "Simulation/Balance/EvenPower.h"

#include <gtest/gtest.h>

namespace vettle {

// The fight is even for a squad of 140,000.
TEST(EvenPower, IsFoundAlthoughStrongSquadsAreScarce) {
    struct Case {
        const char* name;
        int weakest, strongest; // squad
        int luckyVictories = 0; // of one player with 116,000, whose elements suit the fight
        bool isKnown = true;
    };
    for (const Case& c :
         {Case{"as many strong squads as weak ones", 70'000, 280'000}, Case{"few strong squads", 10'000, 170'000},
          Case{"a lucky player", 10'000, 170'000, 10}, Case{"nearly all squads are weaker", 10'000, 142'000, 0, false},
          Case{"nearly all squads are stronger", 138'000, 500'000, 0, false}}) {
        SCOPED_TRACE(c.name);
        std::vector<FightAttempt> attempts(c.luckyVictories, {.power = 116'000, .isWon = true});
        for (double power = c.weakest; power <= c.strongest; power *= 1.03) {
            const double share = std::clamp(0.5 + 2 * std::log(power / 140'000), 0.0, 1.0);
            for (int i = 0; i < 20; ++i) attempts.push_back({static_cast<int>(power), i + 0.5 < share * 20});
        }
        const std::optional<int> power = FindEvenPower(attempts, 24);
        EXPECT_EQ(power.has_value(), c.isKnown);
        if (power) EXPECT_NEAR(*power, 140'000, 5'000);
    }
}

} // namespace vettle
