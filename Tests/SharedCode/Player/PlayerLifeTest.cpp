#include "Platform/Records/Bytes.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PersistentRandom.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "Tests/SharedCode/FactCounter.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;
using enum CurrenciesType;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

void GiveCurrencies(SharedGameConfig& config) {
    config.globalOptions->initialCurrencies = {InitialCurrency{Vettle, 400}, InitialCurrency{Battergy, 5},
                                               InitialCurrency{Vettle, 100}};
}

TEST(PlayerLife, NewPlayerIsSeededWithTheTimeOfCreation) {
    TestPlayer player(GiveCurrencies);
    const PcgRandom seeded(TestPlayer::Start);
    EXPECT_EQ(*player.battleData->random, seeded);
    EXPECT_EQ(*player.IdleIncome().random, seeded);
    EXPECT_EQ(*player.Artifacts().random, seeded);
    EXPECT_EQ(*player.Random().random, seeded);
    EXPECT_EQ(player.OfferGroups().rotationSalt, 1'700'000'000'000u);
    EXPECT_EQ(player.playerNameSource, PlayerNameSource::Lore);

    player.GameOnInitialLogin();
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 500);
    // The analytics events are deferred.
    EXPECT_THAT(player.messages, testing::Each(testing::Eq("CurrencyUpdatedMessage")));
}

TEST(PlayerLife, NewPlayerIsUnchangedAfterSavingAndLoading) {
    TestPlayer player(GiveCurrencies);
    player.GameOnInitialLogin();
    player.GameOnSessionStarted();
    const std::string saved = player.Bytes(Purpose::Persisted);
    const auto read = FromBytes<PlayerModel>(saved, {.purpose = Purpose::Persisted, .resolver = &player.Config()});
    EXPECT_TRUE(ToBytes(read, {.purpose = Purpose::Persisted}) == saved);
}

TEST(PlayerLife, CountsDaysWithASession) {
    TestPlayer player;
    const ModelGuid tasks{1, 1};
    player.Events().Add(tasks, FactCounter(TaskFactKind::NewDailyLogin));
    const auto play = [&](std::chrono::milliseconds later) {
        player.Pass(later);
        player.loginHistory.Add(PlayerLoginEvent{player.Now(), {}, {}});
        player.GameOnSessionStarted();
        return player.Stats().totalActiveDays;
    };
    EXPECT_EQ(play(0s), 1); // at 22:13
    EXPECT_EQ(play(1h), 1);
    EXPECT_EQ(play(1h), 2); // past midnight
    EXPECT_EQ(play(-5h), 2);
    EXPECT_EQ(player.Stats().lastLoginDate, player.Now());
    EXPECT_EQ(player.Events().At(tasks).As<FactCounter>()->count, 2) << "tasks count a day once";
}

TEST(PlayerLife, LeagueRechargesAtTheEndOfEachInterval) {
    TestPlayer player;
    TournamentDivisionClientState league;
    league.matchmakingRefreshes = New;
    league.matchmakingRefreshes->initFreeRefreshes = 3;
    league.matchmakingRefreshes->freeRefreshesRate = ModelDuration(1h);
    league.battleAccess = New;
    league.battleAccess->initFreeBattles = 5;
    league.battleAccess->freeBattlesRechargeRate = ModelDuration(24h);
    player.playerSubClientStates.Add(ClientSlot::TournamentLeague, league);
    player.Pass(0s); // nothing happens without a daily streak
    EXPECT_THAT(player.messages, IsEmpty());

    auto& state = *player.TournamentState();
    state.dailyStreak = New;
    state.dailyStreak->info = TournamentLeagueDailyStreakInfo{ModelDuration(24h), 10, {}};
    state.dailyStreak->collectedPoints = 10;
    player.Pass(0s);
    EXPECT_THAT(player.messages,
                ElementsAre("TournamentMatchmakingFreeRefreshesRechargedEventMessage",
                            "TournamentFreeBattlesRechargedEventMessage", "TournamentDailyStreakUpdatedMessage"));
    EXPECT_EQ(state.matchmakingRefreshes->currentFreeRefreshes, 3);
    EXPECT_TRUE(state.dailyStreak->isPreviousRewardAvailable); // the reward was earned before the reset
    player.messages.clear();

    player.Pass(46min); // 22:59
    EXPECT_THAT(player.messages, IsEmpty());
    player.Pass(1min);
    EXPECT_THAT(player.messages, ElementsAre("TournamentMatchmakingFreeRefreshesRechargedEventMessage"));
    player.Pass(1h); // past midnight
    EXPECT_THAT(player.messages, testing::Contains("TournamentFreeBattlesRechargedEventMessage"));
}

TEST(PlayerLife, EachTickAddsTheIdleIncomeLast) {
    TestPlayer player([](SharedGameConfig& config) {
        config.rechargeableConfigs.Add({Battergy, 5, 2, ModelDuration(10min)});
        IdleIncomeConfig& idle = *config.idleIncomeConfig;
        idle.limitDuration = ModelDuration(8h);
        idle.vettleDropPeriod = idle.xpDropPeriod = idle.randomDropPeriod = ModelDuration(10min);
        config.idleIncomeLevelsConfig.Add({.level = 1, .vettleIncome = 7, .randomItemsRewards = {}});
    });
    player.Currencies().SetCurrency(Battergy, 0, player, {});
    player.IdleIncome().isUnlocked = true;
    TournamentDivisionClientState league;
    league.matchmakingRefreshes = New;
    league.battleAccess = New;
    league.battleAccess->freeBattlesRechargeRate = ModelDuration(24h);
    league.battleAccess->lastFreeBattlesRechargeTime = player.Now();
    league.matchmakingRefreshes->freeRefreshesRate = ModelDuration(10min);
    league.dailyStreak = New;
    league.dailyStreak->info = TournamentLeagueDailyStreakInfo{ModelDuration(24h), 10, {}};
    league.dailyStreak->lastResetTime = player.Now();
    player.playerSubClientStates.Add(ClientSlot::TournamentLeague, league);
    player.messages.clear();
    player.Pass(10min);
    EXPECT_THAT(player.messages, ElementsAre("TournamentMatchmakingFreeRefreshesRechargedEventMessage",
                                             "CurrencyUpdatedMessage", "IdleIncomeUpdateRewardMessage"));
}

} // namespace
// The list is saved, so its length must be limited.
TEST(RiskyCurrency, KeepsTheSumOfManyGainsInAShortList) {
    const ModelDuration window(24h);
    RiskyCurrencyAccrualEntry entry;
    for (int i = 0; i < 20'000; ++i) entry.Add(1, EpochTime(i), window);
    EXPECT_EQ(entry.recentAccruals.Size(), RiskyCurrencyAccrualEntry::kMaxRecentAccruals);
    EXPECT_EQ(entry.GetAccruedWithin(EpochTime(20'000), window), 20'000);
    entry.Prune(EpochTime(20'000) + window, window);
    EXPECT_EQ(entry.recentAccruals.Size(), 0);
}

} // namespace vettle
