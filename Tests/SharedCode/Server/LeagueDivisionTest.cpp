#include "SharedCode/Server/LeagueDivision.h"

#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/FullSquadData.h"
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

TEST(LeagueDivision, HasWeakerAndStrongerOpponents) {
    SharedGameConfig config;
    for (int power = 1; power <= 100; ++power) {
        const Text name(std::to_string(power));
        BotRobotConfig robot;
        robot.name = name;
        robot.modules.Add(PlayerFullSquadModuleData());
        config.botSquadConfigs.Add({BotSquadId(name), power, {robot}});
    }
    TournamentLeagueRankInfo rank;
    rank.powerRange = NumericRange(0, 1'000);
    rank.divisionSize = 20;
    rank.placeholderParticipants = 19;
    TournamentLeagueConfig league;
    league.ranksInfo.Add(rank);
    league.scoringInfo = TournamentLeagueScoringInfo();
    league.scoringInfo->botsStartingScore = NumericRange(0, 0);
    PcgRandom random(1);
    for (const int power : {20, 50, 80}) {
        int weaker = 0;
        for (const auto& [index, bot] : MakeDivision(config, league, power, {}, random).participants) {
            const int opponent = std::stoi(bot->playerAvatar->squadData->robots[0]->name.String());
            EXPECT_NEAR(opponent, power, 15);
            weaker += opponent < power;
        }
        EXPECT_NEAR(weaker, 9, 5) << power;
    }
}

} // namespace vettle
