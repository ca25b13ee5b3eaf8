#include "Platform/Records/Compare.h"
#include "Tests/Platform/Records/Examples.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(Compare, NamesTheInnermostDifference) {
    SagaBattle battle;
    battle.rewards = {CurrencyReward(CurrenciesType::Vettle, 1), CurrencyReward(CurrenciesType::Vettle, 5)};
    SagaBattle other = battle;
    EXPECT_EQ(FindDifference(battle, other), "");
    other.rewards[1] = CurrencyReward(CurrenciesType::Vettle, 7);
    EXPECT_EQ(FindDifference(battle, other), "Rewards[1]._amount: 5, 7");
    other.rewards[1] = nullptr;
    EXPECT_TRUE(FindDifference(battle, other).starts_with("Rewards[1]: {"));
    other = battle;
    other.rewards.RemoveAt(1);
    EXPECT_TRUE(FindDifference(battle, other).starts_with("Rewards: ["));
}

TEST(Compare, IgnoresMembersThatAreNotWritten) {
    Robot robot, other;
    other.level = robot.level + 1;
    EXPECT_EQ(FindDifference(robot, other, {.purpose = Purpose::Persisted}), "");
    EXPECT_EQ(FindDifference(robot, other), "level: 7, 8");
}

} // namespace vettle
