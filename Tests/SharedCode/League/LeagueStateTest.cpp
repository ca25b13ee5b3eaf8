#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/DailyStreakActions.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/MatchmakingActions.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/SharedCode/League/LeaguePlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;
using enum CurrenciesType;

TEST(LeagueOpponents, UseFreeRefreshesBeforeCurrency) {
    LeaguePlayer player;
    const auto& refreshed = player.Listen<TournamentMatchmakingEnemiesRefreshedEventMessage>();
    const auto refresh = [&](List<TournamentDivisionClientMatchmakingEnemyEntry> enemies) {
        PlayerRefreshTournamentMatchmakingEnemiesAction action;
        action.enemies = std::move(enemies);
        return player.Do(action);
    };
    const TournamentDivisionClientState& league = player.League();
    player.Give(Vuvo, 15);
    struct Case {
        const char* name;
        int freeLeft, vuvo;
    };
    for (const auto& [name, freeLeft, vuvo] : {Case{"the first offer", 2, 15},
                                               {"a free refresh", 1, 15},
                                               {"the last free refresh", 0, 15},
                                               {"a paid one", 0, 5}}) {
        SCOPED_TRACE(name);
        ASSERT_EQ(refresh({{4}, {9}}), ActionResult::Success);
        EXPECT_EQ(league.matchmakingRefreshes->currentFreeRefreshes, freeLeft);
        EXPECT_EQ(player.AmountOf(Vuvo), vuvo);
    }
    EXPECT_EQ(refresh({{5}}), ActionResult::NotEnoughResources);
    player.Give(Vuvo, 5);
    EXPECT_EQ(refresh(nullptr), ActionResult::Success); // the server has found no opponents
    EXPECT_EQ(player.AmountOf(Vuvo), 10);
    EXPECT_FALSE(refreshed.back().isSuccess);
    EXPECT_EQ(league.matchmaking->GetEnemiesDebugStr(), "4,9");
    EXPECT_TRUE(league.matchmaking->HasEnemy(9));
}

struct CupsListener : PlayerServerListener {
    void OnUnsynchronizedAnalyticsEvent(const AnalyticsEventRoot& event) override {
        const auto& cups = dynamic_cast<const PlayerEventEconomyTransaction&>(event);
        reports.push_back(std::string(cups.source.View()) + " " + ToName(cups.direction) + " " +
                          std::to_string(cups.amount.value()) + " of " + std::to_string(cups.balance.value()));
    }
    std::vector<std::string> reports;
};

TEST(LeagueJournal, KeepsTheLatestBattles) {
    LeaguePlayer player;
    CupsListener server;
    player.SetServerListener(&server);
    const auto entry = [](int change, bool isAttacker) {
        TournamentDivisionScore score;
        score.score = change;
        TournamentDivisionClientBattleJournalEntry battle;
        battle.scoreDiff = score;
        battle.isPlayerAttacker = isAttacker;
        return battle;
    };
    TournamentDivisionScore cups;
    cups.score = 100;
    PlayerApplyTournamentBattleAttackerResultsAction attack;
    attack.contribution = cups;
    attack.newEnemies = {{8}};
    attack.battleJournalEntry = entry(30, true);
    EXPECT_EQ(player.Do(attack), ActionResult::Success);
    PlayerApplyTournamentBattleDefenderResultsAction defence;
    defence.contribution = cups;
    player.League().matchmaking = nullptr; // a defence works without it
    for (const int change : {-10, 5}) {
        defence.battleJournalEntry = entry(change, false);
        EXPECT_EQ(player.Do(defence), ActionResult::Success);
    }
    EXPECT_EQ(player.Do(attack), PlatformResult::InvalidDivisionState);
    defence.contribution = nullptr;
    EXPECT_EQ(player.Do(defence), PlatformResult::InvalidDivisionState);

    const auto& journal = player.League().battleJournal->journal;
    ASSERT_EQ(journal.Size(), 2);
    EXPECT_EQ(journal.Peek()->scoreDiff->score, -10);
    EXPECT_THAT(server.reports, testing::ElementsAre("battle Income 30 of 100", "battle_afk Spend 10 of 100",
                                                     "battle_afk Income 5 of 100"));
}

TEST(LeagueJournal, HoldsAtLeastOneBattle) {
    TournamentDivisionClientBattleJournal journal;
    for (int i = 0; i < 3; ++i) journal.AddJournalEntry(New);
    EXPECT_EQ(journal.journal.Size(), 1);
}

TEST(DailyStreak, CarriesAnEarnedRewardIntoTheNextDay) {
    LeaguePlayer player; // 4 points earn the reward
    TournamentDailyStreak& streak = *player.League().dailyStreak;
    const auto claim = [&] { return player.Do(ClaimTournamentDailyStreakRewardsAction()); };
    const auto collect = [&](int points) { return player.Do(AddTournamentDailyStreakPointsCheatAction(points)); };
    EXPECT_EQ(collect(3), ActionResult::Success);
    EXPECT_EQ(claim(), ActionResult::DailyStreakClaimUnAvailable);
    player.Pass(24h); // the day ends, and the points are lost
    EXPECT_EQ(streak.collectedPoints, 0);
    EXPECT_TRUE(streak.CanStartProgression());
    EXPECT_EQ(player.Do(PlayerStartTournamentDailyStreakProgression()), ActionResult::Success);
    EXPECT_FALSE(streak.CanStartProgression());

    EXPECT_EQ(collect(std::numeric_limits<int>::max()), ActionResult::Success);
    EXPECT_EQ(streak.collectedPoints, 4);
    player.Pass(24h); // the earned reward is kept
    EXPECT_EQ(claim(), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(PrintKey), 50);
    EXPECT_EQ(claim(), ActionResult::DailyStreakClaimUnAvailable);
    EXPECT_EQ(collect(4), ActionResult::Success);
    EXPECT_EQ(claim(), ActionResult::Success); // today's reward
    EXPECT_EQ(player.AmountOf(PrintKey), 100);
    EXPECT_EQ(collect(4), ActionResult::Success);
    EXPECT_EQ(claim(), ActionResult::DailyStreakClaimUnAvailable);
    EXPECT_TRUE(streak.IsCompleted());

    EXPECT_EQ(player.Do(ResetTournamentDailyStreakCheatAction(true)), ActionResult::Success);
    EXPECT_TRUE(streak.isPreviousRewardAvailable && streak.isCurrentRewardAvailable && streak.IsClaimAvailable());
}

TEST(DailyStreak, PublishesTheGrantedRewards) {
    LeaguePlayer player;
    player.League().dailyStreak->rewardsData->rewards = {BlueprintReward("head", 2)};
    const auto& claimed = player.Listen<TournamentRewardsClaimedMessage>();
    EXPECT_EQ(player.Do(AddTournamentDailyStreakPointsCheatAction(4)), ActionResult::Success);
    EXPECT_EQ(player.Do(ClaimTournamentDailyStreakRewardsAction()), ActionResult::Success);
    ASSERT_EQ(claimed.size(), 1u);
    EXPECT_EQ(Show(claimed[0].granted), "ModuleReward head, BlueprintReward head 1");
}

TEST(DailyStreak, CarriesAnEarnedRewardIntoTheNextSeason) {
    for (const int points : {3, 4}) {
        SCOPED_TRACE(points);
        LeaguePlayer player;
        EXPECT_EQ(player.Do(AddTournamentDailyStreakPointsCheatAction(points)), ActionResult::Success);
        PlayerInitTournamentLeagueClientStateAction next;
        next.initParams = SmallSeason();
        next.initParams->seasonId = 2;
        EXPECT_EQ(player.Do(next), ActionResult::Success);
        player.Pass(24h);
        EXPECT_EQ(player.Do(ClaimTournamentDailyStreakRewardsAction()),
                  points == 4 ? ActionResult::Success : ActionResult::DailyStreakClaimUnAvailable);
        EXPECT_EQ(player.AmountOf(PrintKey), points == 4 ? 50 : 0);
        EXPECT_EQ(player.Do(ClaimTournamentDailyStreakRewardsAction()), ActionResult::DailyStreakClaimUnAvailable);
    }
}

TEST(League, GrantsItsUnlockRewardOnce) {
    LeaguePlayer player;
    EXPECT_EQ(player.Do(ClaimTournamentUnlockRewardAction()), ActionResult::Success);
    EXPECT_EQ(player.Do(ClaimTournamentUnlockRewardAction()), PlatformResult::RewardAlreadyClaimed);
    EXPECT_EQ(player.AmountOf(Vettle), 40);
}

TEST(League, RefusesEverythingBeforeItsFirstSeason) {
    using namespace PlatformResult;
    TestPlayer player;
    EXPECT_EQ(player.Do(ClaimTournamentUnlockRewardAction()), UnknownError); // no reward is configured
    EXPECT_EQ(player.Do(PlayerSetIsTournamentInfoShown(true)), ActionResult::InvalidDivisionNotifications);
    for (const bool hasState : {false, true}) {
        SCOPED_TRACE(hasState);
        EXPECT_EQ(player.Do(PlayerInitTournamentLeagueClientStateAction()), InvalidDivisionState);
        EXPECT_EQ(player.Do(PlayerRefreshTournamentMatchmakingEnemiesAction()), InvalidDivisionState);
        EXPECT_EQ(player.Do(PlayerRefreshTournamentBattleJournalVisitTimeAction()), InvalidDivisionState);
        EXPECT_EQ(player.Do(PlayerRefreshTournamentAnalyticsSentTimeAction(EpochTime(5))), InvalidDivisionState);
        EXPECT_EQ(player.Do(ClaimTournamentDailyStreakRewardsAction()), InvalidDivisionState);
        EXPECT_EQ(player.Do(PlayerStartTournamentDailyStreakProgression()), InvalidDivisionState);
        if (!hasState) player.playerSubClientStates.Add(ClientSlot::TournamentLeague, TournamentDivisionClientState());
    }
    EXPECT_EQ(player.Do(SetTournamentDefenceSquadAction(Empty)), ActionResult::InvalidRobotsCollection);
    EXPECT_EQ(player.Do(SetTournamentDefenceSquadAction({"a"})), Success);
    EXPECT_EQ(player.TournamentState()->defenceSquad->robots, (List<Text>{"a"}));
}

} // namespace vettle
