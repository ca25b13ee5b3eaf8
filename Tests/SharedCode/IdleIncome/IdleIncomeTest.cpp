#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;

// The player gets 7 Vettle every 10 minutes, 2 experience every hour and a Vuvo every 4 hours, for at most 8 hours. Ten
// stars double the Vettle.
struct IdlePlayer : TestPlayer {
    IdlePlayer()
        : TestPlayer([](SharedGameConfig& config) {
              config.globalOptions->featureUnlockTutorialReward = InitialCurrency{CurrenciesType::Didivar, 9};
              IdleIncomeConfig& idle = *config.idleIncomeConfig;
              idle.limitDuration = ModelDuration(8h);
              idle.vettleDropPeriod = ModelDuration(10min);
              idle.xpDropPeriod = ModelDuration(1h);
              idle.randomDropPeriod = ModelDuration(4h);
              idle.isActiveAbilityPurchaseMaxPassiveCurrency = idle.isActiveAbilityPurchaseMaxPassiveFree = true;
              idle.limitNPurchasesPerDay = 2;
              idle.limitNPurchasesPerDayFree = 1;
              MetaResourcePrice price;
              price.resource = CurrencyMetaResource(CurrenciesType::Vuvo);
              price.amount = 1;
              idle.maxPassivePurchasePrice = price;
              IdleIncomeReward vuvo;
              vuvo.reward = CurrencyReward(CurrenciesType::Vuvo, 1);
              vuvo.weight = 1;
              IdleIncomeReward never;
              never.reward = CurrencyReward(CurrenciesType::Didivar, 1);
              for (int level = 1; level <= 2; ++level)
                  config.idleIncomeLevelsConfig.Add({.level = level,
                                                     .unlockCostByStars = 10 * level,
                                                     .vettleIncome = 7 * level,
                                                     .xpIncome = 2,
                                                     .randomItemsNumberIncome = 1,
                                                     .randomItemsRewards = {never, vuvo, never}});
              MonthlySubscriptionConfig pass;
              pass.monthlySubscriptionId = "pass";
              pass.durationDays = 30;
              pass.rewardInterval = ModelDuration(24h);
              config.monthlySubscriptionConfigs.Add(pass);
          }) {
        IdleIncome().isUnlocked = true;
    }
    int AmountOf(CurrenciesType type) { return Currencies().GetAmount(type); }
    int Unclaimed(CurrenciesType type) {
        for (const auto& reward : IdleIncome().unclaimedRewards)
            if (const auto* currency = reward.As<CurrencyReward>(); currency && currency->type == type)
                return currency->amount;
        return 0;
    }
    void Earn(int stars) {
        for (int level = 0; stars > 0; ++level, stars -= 3)
            Map().CompleteLevel(MapSectorType::Junkyard, level, LevelDifficulty::Easy, std::min(stars, 3));
    }
};

TEST(IdleIncome, CountsWholePeriodsUpToTheLimit) {
    struct Case {
        const char* name;
        std::chrono::milliseconds away;
        int vettle, vuvo;
    };
    for (const Case& c : {Case{"just short of a period", 9min + 59s, 0, 0}, Case{"one period", 10min, 7, 0},
                          Case{"half the limit", 4h, 24 * 7, 1}, Case{"past the limit", 20h, 48 * 7, 2}}) {
        SCOPED_TRACE(c.name);
        IdlePlayer player;
        player.Pass(c.away);
        EXPECT_EQ(player.Unclaimed(CurrenciesType::Vettle), c.vettle);
        EXPECT_EQ(player.Unclaimed(CurrenciesType::Vuvo), c.vuvo);
    }
}

// Client and server divide in single precision, which can't represent the last millisecond of eight hours.
TEST(IdleIncome, CountsPeriodsInSinglePrecision) {
    IdlePlayer player;
    player.Pass(8h - 1ms);
    EXPECT_THAT(Show(player.IdleIncome().unclaimedRewards), testing::HasSubstr("PlayerExperienceReward 16"));
    EXPECT_EQ(player.IdleIncome().lastDropXpTime, TestPlayer::Start + ModelDuration(8h));
}

TEST(IdleIncome, DoublesTheFirstTickAfterTheSubscriptionEnds) {
    IdlePlayer player;
    player.MonthlySubscription().isIdleIncomeBoostPending = true;
    player.Pass(10min);
    EXPECT_EQ(player.Unclaimed(CurrenciesType::Vettle), 14);
    player.Pass(10min);
    EXPECT_EQ(player.Unclaimed(CurrenciesType::Vettle), 14 + 7);
}

TEST(IdleIncome, AClaimKeepsTheCurrentPeriodAndRestartsTheLimit) {
    IdlePlayer player;
    const IdleIncomeClaimRewardAction claim;
    EXPECT_EQ(claim.Execute(player, true), PlatformResult::RewardAlreadyClaimed);
    player.Pass(15min);
    ASSERT_EQ(player.Do(claim), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 7);
    player.Pass(5min);
    EXPECT_EQ(player.Unclaimed(CurrenciesType::Vettle), 7);
    player.Pass(20h);
    ASSERT_EQ(player.Do(claim), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 7 + 48 * 7); // the current period ends after the limit
    player.Pass(10min);
    EXPECT_EQ(player.Unclaimed(CurrenciesType::Vettle), 7);
}

TEST(IdleIncome, StarsRaiseTheLevelUpToTheLastRow) {
    IdlePlayer player;
    const auto& levels = player.Listen<IdleIncomeLevelUpdatedMessage>();
    for (const auto& [stars, level] : {std::pair(0, 1), std::pair(9, 1), std::pair(10, 2), std::pair(60, 2)}) {
        player.Earn(stars);
        EXPECT_EQ(GetIdleIncomeLevel(player), level) << stars;
    }
    EXPECT_EQ(player.Do(IdleIncomeSetLastShownLevelAction()), ActionResult::Success);
    EXPECT_EQ(player.Do(IdleIncomeSetLastShownLevelAction()), ActionResult::Success);
    ASSERT_EQ(levels.size(), 1u);
    EXPECT_EQ(levels[0].level, 2);
}

TEST(IdleIncome, GrantsTheMaximumIncomeAFewTimesADay) {
    IdlePlayer player;
    const IdleIncomeDropMaximumPassiveIncomeFreeAction free;
    const IdleIncomeDropMaximumPassiveIncomePurchasesAction buy;
    EXPECT_EQ(player.Do(buy), ActionResult::NotEnoughResources);
    ASSERT_EQ(player.Do(free), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 48 * 7);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 2);
    EXPECT_EQ(player.Do(free), ActionResult::FreeMaxPassionIncomeOutOfLimit);
    for (const int vuvo : {3, 4}) {
        ASSERT_EQ(player.Do(buy), ActionResult::Success);
        EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), vuvo);
    }
    EXPECT_EQ(player.Do(buy), ActionResult::PurchaseMaxPassionIncomeOutOfLimit);
    player.StartClock(player.Now() + ModelDuration(2h)); // after midnight
    EXPECT_EQ(player.Do(free), ActionResult::Success);
    EXPECT_EQ(player.Do(free), ActionResult::FreeMaxPassionIncomeOutOfLimit) << "once that day, too";
}

TEST(IdleIncome, GrantsNoMaximumIncomeThatIsSwitchedOff) {
    TestPlayer player;
    EXPECT_EQ(player.Do(IdleIncomeDropMaximumPassiveIncomeFreeAction()), ActionResult::FreeMaxPassionIncomeDisabled);
    EXPECT_EQ(player.Do(IdleIncomeDropMaximumPassiveIncomePurchasesAction()),
              ActionResult::PurchaseMaxPassionIncomeDisabled);
}

TEST(IdleIncome, DoublesTheMaximumIncomeWithASubscription) {
    IdlePlayer player;
    player.MonthlySubscription().activeConfig = &player.Config().monthlySubscriptionConfigs["pass"];
    player.MonthlySubscription().activationTime = player.Now();
    ASSERT_EQ(player.Do(IdleIncomeDropMaximumPassiveIncomeFreeAction()), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 2 * 48 * 7);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 2 * 2);
}

TEST(IdleIncome, GrantsTheTutorialRewardOnce) {
    IdlePlayer player;
    EXPECT_EQ(player.Do(ClaimIdleIncomeUnlockRewardAction()), ActionResult::Success);
    EXPECT_EQ(player.Do(ClaimIdleIncomeUnlockRewardAction()), PlatformResult::RewardAlreadyClaimed);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Didivar), 9);
}

TEST(IdleIncome, DoublesAllIncomeWhileASubscriptionRuns) {
    IdlePlayer player;
    MonthlySubscriptionActivationReward("pass").Consume(player, {.source = "test"});
    for (int i = 0; i < 2; ++i) player.Pass(4h);
    EXPECT_EQ(Show(player.IdleIncome().unclaimedRewards),
              "CurrencyReward Vettle 672, PlayerExperienceReward 32, CurrencyReward Vuvo 4"); // 2 * (48 * 7, 8 * 2, 2)
    player.Pass(24h * 30);
    ASSERT_EQ(player.Do(IdleIncomeClaimRewardAction()), ActionResult::Success);
    player.Pass(10min);
    EXPECT_EQ(player.Unclaimed(CurrenciesType::Vettle), 7) << "the subscription has ended";
}

TEST(IdleIncome, CountsMaximumIncomesUntilMidnight) {
    IdlePlayer player; // the time is 22:13
    player.Currencies().AddCurrency(CurrenciesType::Vuvo, 1, player, {.source = "test"});
    const IdleIncomeDropMaximumPassiveIncomePurchasesAction buy;
    for (int day = 0; day < 2; ++day) {
        for (int i = 0; i < 2; ++i) EXPECT_EQ(player.Do(buy), ActionResult::Success);
        player.Pass(1h);
        EXPECT_EQ(player.Do(buy), ActionResult::PurchaseMaxPassionIncomeOutOfLimit);
        player.Pass(1h);
    }
}

} // namespace vettle
