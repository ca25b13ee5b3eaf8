#include "Platform/Model/PlayerProperties.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using namespace std::chrono_literals;
using enum CurrenciesType;

namespace {

constexpr ModelDuration kDay(24h);

// A player who can buy a subscription for five days. It grants 100 Vettle at once and 1 Vettle each day.
struct Subscriber : TestPlayer {
    Subscriber()
        : TestPlayer([](SharedGameConfig& config) {
              MonthlySubscriptionConfig pass;
              pass.monthlySubscriptionId = "pass";
              pass.durationDays = 5;
              pass.rewardInterval = kDay;
              pass.instantReward = {CurrencyReward(Vettle, 100)};
              pass.dailyReward = {CurrencyReward(Vettle, 1)};
              config.monthlySubscriptionConfigs.Add(pass);
          }) {}
    void Buy() { GameGrantPurchase(MonthlySubscriptionPurchaseContent("pass").PurchaseRewards(), "receipt"); }
    void Wait(ModelDuration time) { StartClock(Now() + time); }
    ActionOutcome Claim(int day) { return Do(MonthlySubscriptionClaimDailyRewardAction(day)); }
    int VettleAmount() { return Currencies().GetAmount(Vettle); }
};

} // namespace

TEST(MonthlySubscription, PaysEachDayOnceInAnyOrder) {
    Subscriber player;
    EXPECT_EQ(player.Claim(0), ActionResult::MonthlySubscriptionInvalidDayIndex);
    player.Buy();
    EXPECT_EQ(player.VettleAmount(), 100);
    player.Wait(kDay * 3);
    const auto& claimed = player.Listen<MonthlySubscriptionDayClaimedMessage>();
    EXPECT_EQ(player.Claim(3), ActionResult::Success);
    EXPECT_EQ(player.Claim(1), ActionResult::Success) << "a missed day stays";
    EXPECT_EQ(player.Claim(1), ActionResult::MonthlySubscriptionRewardAlreadyClaimed);
    for (const int day : {4, 5, -1}) EXPECT_EQ(player.Claim(day), ActionResult::MonthlySubscriptionInvalidDayIndex);
    EXPECT_EQ(player.VettleAmount(), 102);
    ASSERT_EQ(claimed.size(), 2u);
    EXPECT_EQ(claimed[1].claimedDayIndex, 1);
    EXPECT_EQ(Show(claimed[1].dailyRewards), "CurrencyReward Vettle 1");
    EXPECT_EQ(player.MonthlySubscription().GetUpcomingDailyRewardUnlockTimes(player.Now()),
              std::vector{TestPlayer::Start + kDay * 4});
}

TEST(MonthlySubscription, RestartsOnlyWhenAllDaysAreClaimed) {
    Subscriber player;
    player.Buy();
    player.Buy();
    EXPECT_EQ(player.VettleAmount(), 100);
    EXPECT_EQ(player.log.back(),
              "[MonthlySubscription] Activation of config pass ignored: a subscription is already active");

    player.Wait(kDay * 40);
    EXPECT_EQ(player.Do(MonthlySubscriptionActivateCheatAction("pass")), ActionResult::InvalidEventState);
    EXPECT_EQ(player.Claim(5), ActionResult::MonthlySubscriptionInvalidDayIndex) << "it had five days";
    const auto& claimed = player.Listen<MonthlySubscriptionDayClaimedMessage>();
    for (int day = 0; day < 5; ++day) EXPECT_EQ(player.Claim(day), ActionResult::Success);
    EXPECT_EQ(claimed.back().configId, "pass") << "although the last claim clears it";
    EXPECT_FALSE(player.MonthlySubscription().activeConfig);
    EXPECT_TRUE(player.MonthlySubscription().IsFeatureAvailable(player));
    EXPECT_EQ(player.Do(MonthlySubscriptionActivateCheatAction("other")), ActionResult::InvalidEventState);
    EXPECT_EQ(player.Do(MonthlySubscriptionActivateCheatAction("pass")), ActionResult::Success);
    EXPECT_EQ(player.VettleAmount(), 205);
    EXPECT_EQ(player.MonthlySubscription().activationTime, player.Now());
}

TEST(MonthlySubscription, GiftReplacesTheActiveSubscription) {
    Subscriber player;
    player.Buy();
    EXPECT_EQ(player.Claim(0), ActionResult::Success);
    player.Wait(kDay);
    MonthlySubscriptionActivationReward gift("pass");
    gift.canReactivate = true;
    gift.Consume(player, {.source = "mail"});
    EXPECT_EQ(player.VettleAmount(), 201);
    EXPECT_EQ(player.MonthlySubscription().activationTime, player.Now());
    EXPECT_EQ(player.Claim(0), ActionResult::Success);
}

TEST(MonthlySubscription, RequiresAllOfItsSegments) {
    struct NeverMet : PlayerCondition {
        bool IsMetBy(const PlayerModelBase&) const override { return false; }
    };
    const TestPlayer player([](SharedGameConfig& config) {
        for (const char* id : {"everybody", "nobody"}) {
            DefaultPlayerSegmentInfo segment;
            segment.segmentId = id;
            if (segment.segmentId == "nobody") segment.conditions.Add(NeverMet());
            config.playerSegments.Add(segment);
        }
        for (const char* other : {"everybody", "nobody"}) {
            MonthlySubscriptionConfig pass;
            pass.monthlySubscriptionId = other;
            for (const char* id : {"everybody", other}) pass.targetSegments.Add(ConfigRef<PlayerSegmentInfoBase>(id));
            config.monthlySubscriptionConfigs.Add(pass);
        }
    });
    EXPECT_TRUE(player.Config().monthlySubscriptionConfigs["everybody"].MatchesPlayerSegments(player));
    EXPECT_FALSE(player.Config().monthlySubscriptionConfigs["nobody"].MatchesPlayerSegments(player));
}

TEST(MonthlySubscription, StaysActiveUntilItsEndAfterTheLastClaim) {
    Subscriber player;
    player.Buy();
    player.Wait(kDay * 4);
    for (int day = 0; day < 5; ++day) EXPECT_EQ(player.Claim(day), ActionResult::Success);
    EXPECT_EQ(player.MonthlySubscription().GetIdleIncomeMultiplier(player.Now()), 2);
    EXPECT_FALSE(player.MonthlySubscription().CanActivate(player.Now()));
    player.Wait(kDay + ModelDuration(1ms));
    EXPECT_TRUE(player.MonthlySubscription().CanActivate(player.Now()));
}

TEST(MonthlySubscription, IsNotSoldWhileItWouldBeIgnored) {
    Subscriber player;
    const MonthlySubscriptionActivationReward purchase("pass");
    MonthlySubscriptionActivationReward gift("pass");
    gift.canReactivate = true;
    EXPECT_TRUE(purchase.CanBeGranted(player));
    player.Buy();
    EXPECT_FALSE(purchase.CanBeGranted(player));
    EXPECT_TRUE(gift.CanBeGranted(player)) << "it replaces the active one";
    EXPECT_FALSE(MonthlySubscriptionActivationReward("gone").CanBeGranted(player));
}

TEST(MonthlySubscription, KnowsWhetherADayIsUnclaimed) {
    Subscriber player;
    const auto isAnyUnclaimed = [&] { return player.MonthlySubscription().HasUnclaimedDailyReward(player.Now()); };
    EXPECT_FALSE(isAnyUnclaimed());
    player.Buy();
    EXPECT_TRUE(isAnyUnclaimed());
    EXPECT_EQ(player.Claim(0), ActionResult::Success);
    EXPECT_FALSE(isAnyUnclaimed());
    player.Wait(kDay * 2);
    EXPECT_EQ(player.Claim(2), ActionResult::Success);
    EXPECT_TRUE(isAnyUnclaimed()) << "the day before";
}

} // namespace vettle
