#include "SharedCode/Server/LeagueDivision.h"

#include "SharedCode/Config/BotSquadConfig.h"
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

struct LeagueDivisionOpponents : testing::Test { // one squad for each power from 1 to 100
    SharedGameConfig config;
    TournamentLeagueConfig league;
    PcgRandom random{1};

    LeagueDivisionOpponents() {
        for (int power = 1; power <= 100; ++power) {
            const Text name(std::to_string(power));
            BotRobotConfig robot;
            robot.name = name;
            robot.modules.Add(PlayerFullSquadModuleData());
            config.botSquadConfigs.Add({BotSquadId(name), power, {robot}});
        }
        league.scoringInfo = TournamentLeagueScoringInfo();
        league.scoringInfo->botsStartingScore = NumericRange(0, 0);
    }
    void AddRank(int minPower, int maxPower) {
        TournamentLeagueRankInfo rank;
        rank.powerRange = NumericRange(minPower, maxPower);
        rank.divisionSize = 20;
        rank.placeholderParticipants = 19;
        league.ranksInfo.Add(rank);
    }
    std::vector<int> MakeOpponents(int power) {
        std::vector<int> opponents;
        for (const auto& [index, bot] : MakeDivision(config, league, power, {}, random).participants)
            opponents.push_back(std::stoi(bot->playerAvatar->squadData->robots[0]->name.String()));
        return opponents;
    }
};

TEST_F(LeagueDivisionOpponents, AreWeakerAndStronger) {
    AddRank(0, 1'000);
    for (const int power : {20, 50, 80}) {
        int weaker = 0;
        for (const int opponent : MakeOpponents(power)) {
            EXPECT_NEAR(opponent, power, 15);
            weaker += opponent < power;
        }
        EXPECT_NEAR(weaker, 9, 5) << power;
    }
}

TEST_F(LeagueDivisionOpponents, AreMoreOftenWeakerInTheHighestRank) {
    constexpr int seasons = 50;
    AddRank(0, 39);
    AddRank(40, 1'000);
    const auto countWeaker = [&](int power) {
        double weaker = 0;
        for (int season = 0; season < seasons; ++season)
            weaker += static_cast<double>(
                std::ranges::count_if(MakeOpponents(power), [&](int opponent) { return opponent < power; }));
        return weaker / seasons;
    };
    EXPECT_NEAR(countWeaker(30), 9.5, 0.7) << "as many as stronger ones";
    EXPECT_NEAR(countWeaker(60), 11.5, 0.7) << "growing pays";
}

} // namespace vettle
