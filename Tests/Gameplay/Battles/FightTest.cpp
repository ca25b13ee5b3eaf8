#include "Fights.h"

namespace vettle {
namespace {

TEST_F(Fights, EndsWithAWinner) {
    const SimulatedFight fight = SimulateFight(Squad(10), Level("Junkyard_5"), Config(), {1, 2});
    EXPECT_TRUE(fight.IsWon());
}

} // namespace
} // namespace vettle
