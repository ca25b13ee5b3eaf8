#include "SharedCode/Server/LeagueDivision.h"

#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/Rewards/PlayerReward.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(LeagueDivision, RankFollowsThePowerOfThePlayer) {
    TournamentLeagueConfig league;
    for (const NumericRange<int> range : {NumericRange(0, 99), NumericRange(100, 199), NumericRange(200, 300)}) {
        TournamentLeagueRankInfo rank;
        rank.powerRange = range;
        league.ranksInfo.Add(rank);
    }
    for (const auto& [power, rank] : {std::pair(0, 0), std::pair(99, 0), std::pair(100, 1), std::pair(300, 2)})
        EXPECT_EQ(FindRank(league, power), rank) << power;
    EXPECT_EQ(FindRank(league, 5'000), 2) << "the strongest do not meet beginners";
}

} // namespace vettle
