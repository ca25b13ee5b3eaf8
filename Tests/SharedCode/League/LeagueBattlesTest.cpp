#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/SharedCode/FactCounter.h"
#include "Tests/SharedCode/League/LeaguePlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using enum CurrenciesType;

static const List<ModuleTemplateId> kRobots{"bot"};

struct ListeningServer : PlayerServerListener {
    void OnTournamentLeagueBattleFinished(const TournamentLeagueBattleResultInfo& info) override {
        results.emplace_back(info.enemyParticipantIndex, info.isPlayerWinner);
    }
    std::vector<std::pair<int, bool>> results;
};

TEST(LeagueBattle, IsPreparedPaidFoughtAndRewardedOnce) {
    LeaguePlayer player;
    ListeningServer server;
    player.SetServerListener(&server);
    player.Give(Vuvo, 15);
    const TournamentDivisionClientActiveBattleState& battle = *player.League().activeBattle;

    EXPECT_EQ(player.Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::InvalidTournamentBattleState);
    player.Prepare();
    EXPECT_EQ(player.Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::InvalidTournamentBattleState);
    ASSERT_EQ(player.Do(TournamentLeagueStartBattleAction()), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(Vuvo), 15); // the first battle is free
    ASSERT_EQ(player.Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(Vettle), 5);
    EXPECT_EQ(battle.battleState, TournamentBattleState::Finished);
    EXPECT_TRUE(battle.enemyFullSquadData.IsNull());
    EXPECT_EQ(battle.result->leagueScorePoints, 30);
    EXPECT_EQ(battle.result->dailyStreakPoints, 3);
    EXPECT_EQ(Show(battle.result->metaRewards), "CurrencyReward Vettle 5");
    EXPECT_EQ(player.Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::InvalidTournamentBattleState);

    player.Prepare();
    EXPECT_TRUE(battle.result.IsNull());
    ASSERT_EQ(player.Do(TournamentLeagueStartBattleAction()), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(Vuvo), 5);
    ASSERT_EQ(player.Do(TournamentLeagueBattleFinishedServerAction(false)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(Vettle), 7);
    EXPECT_EQ(battle.result->leagueScorePoints, -10);
    EXPECT_EQ(battle.result->dailyStreakPoints, 1);
    EXPECT_TRUE(player.League().dailyStreak->IsClaimAvailable()); // 3 points and 1 point reach the required 4

    player.Prepare();
    EXPECT_EQ(player.Do(TournamentLeagueStartBattleAction()), ActionResult::NotEnoughResources);
    EXPECT_THAT(server.results, testing::ElementsAre(std::pair(7, true), std::pair(7, false)));
}

TEST(LeagueBattle, GrantsNothingIfItWasNeverPrepared) {
    LeaguePlayer player;
    ASSERT_EQ(player.Do(TournamentLeagueStartBattleAction()), ActionResult::Success); // allowed, but logged as an error
    ASSERT_EQ(player.Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(Vettle), 0);
    EXPECT_EQ(player.League().dailyStreak->collectedPoints, 0);
    const TournamentBattleResult& result = *player.League().activeBattle->result;
    EXPECT_TRUE(result.metaRewards.IsEmpty());
    EXPECT_EQ(result.leagueScorePoints, 0);
}

TEST(LeagueBattle, ShowsNoRewardsThatItDidNotGrant) {
    LeaguePlayer player;
    player.Prepare();
    player.League().activeBattle->possibleRewards->scoringInfo = nullptr;
    ASSERT_EQ(player.Do(TournamentLeagueStartBattleAction()), ActionResult::Success);
    ASSERT_EQ(player.Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(Vettle), 0);
    EXPECT_TRUE(player.League().activeBattle->result->metaRewards.IsEmpty());
}

TEST(LeagueBattle, ShowsModulesThatCameFromBlueprints) {
    LeaguePlayer player;
    player.Prepare();
    player.League().activeBattle->possibleRewards->winRewards = {BlueprintReward("head", 2)};
    ASSERT_EQ(player.Do(TournamentLeagueStartBattleAction()), ActionResult::Success);
    ASSERT_EQ(player.Do(TournamentLeagueBattleFinishedAction(true)), ActionResult::Success);
    EXPECT_EQ(Show(player.League().activeBattle->result->metaRewards), "ModuleReward head, BlueprintReward head 1");
}

TEST(LeagueBattle, ReportsThatThereIsNoOpponent) {
    LeaguePlayer player;
    const auto& done = player.Listen<TournamentPrepareBattleDoneEventMessage>();
    player.Prepare();
    EXPECT_EQ(player.Do(TournamentLeaguePrepareBattleAction()), ActionResult::Success);
    ASSERT_EQ(done.size(), 2u);
    EXPECT_TRUE(done[0].isSuccess);
    EXPECT_FALSE(done[1].isSuccess);
    EXPECT_EQ(player.League().activeBattle->battleState, TournamentBattleState::None);
}

TEST(LeagueBattle, ReportsACompletedStreakToTasksOnce) {
    LeaguePlayer player;
    player.Prepare();
    player.League().battleAccess->currentFreeBattles = 3;
    const ModelGuid id{1, 1};
    player.Events().Add(id, FactCounter(TaskFactKind::DailyStreakCompleted));
    std::vector<int> completed;
    for (int battle = 0; battle < 3; ++battle) { // the streak has 3 points, then 4, which is the maximum
        EXPECT_EQ(TournamentLeagueStartBattleAction().Execute(player, true), ActionResult::Success);
        EXPECT_EQ(TournamentLeagueBattleFinishedAction(true).Execute(player, true), ActionResult::Success);
        completed.push_back(player.Events().At(id).As<FactCounter>()->count);
    }
    EXPECT_THAT(completed, testing::ElementsAre(0, 1, 1));
}

TEST(LeagueSkip, RefusesBattlesThatCannotStart) {
    LeaguePlayer player;
    const auto skip = [&](const List<ModuleTemplateId>& robots) {
        return player.Do(TournamentLeagueSkipBattleAction(robots));
    };
    EXPECT_EQ(skip(Empty), ActionResult::InvalidRobotsProvided);
    EXPECT_EQ(skip({"a", "b", "c", "d"}), ActionResult::InvalidRobotsProvided);
    EXPECT_EQ(skip(kRobots), ActionResult::NotEnoughResources); // no battle is prepared
    EXPECT_THAT(player.log, testing::Contains(testing::HasSubstr("actual state is: None")));
    player.League().battleAccess->battlePrice = nullptr;
    EXPECT_EQ(skip(kRobots), PlatformResult::InvalidDivisionState);

    TestPlayer withoutSkips;
    EXPECT_EQ(withoutSkips.Do(TournamentLeagueSkipBattleAction(kRobots)), ActionResult::SkipConditionsValidationFailed);
}

TEST(LeagueSkip, DrawsOneRandomNumberAndEndsTheBattle) {
    LeaguePlayer player; // the player has no robot
    player.Prepare();
    player.battleData->random = PcgRandom(std::uint64_t{3});
    PcgRandom expected(std::uint64_t{3});
    ASSERT_EQ(player.Do(TournamentLeagueSkipBattleAction(kRobots)), ActionResult::Success);
    expected.NextFix64();
    EXPECT_EQ(player.battleData->NextRoll(), expected.NextFix64());
    EXPECT_EQ(player.League().battleAccess->currentFreeBattles, 0);
    const TournamentDivisionClientActiveBattleState& battle = *player.League().activeBattle;
    EXPECT_EQ(battle.battleState, TournamentBattleState::Finished);
    EXPECT_EQ(player.AmountOf(Vettle), battle.result->isPlayerWinner ? 5 : 2);
}

} // namespace vettle
