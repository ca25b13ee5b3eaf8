#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusActions.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using namespace std::chrono_literals;
using enum CurrenciesType;

// A bonus with three steps, a day apart, that grant 1, 10 and 100 Vettle.
static void Configure(SharedGameConfig& config) {
    FirstIAPBonusConfig bonus;
    bonus.firstIAPBonusId = "old";
    config.firstIAPBonusConfigs.Add(bonus);
    bonus.firstIAPBonusId = "bonus";
    bonus.isActive = true;
    bonus.stepClaimInterval = ModelDuration(24h);
    for (const int vettle : {1, 10, 100}) bonus.steps.Add(FirstIAPBonusStep{{CurrencyReward(Vettle, vettle)}});
    config.firstIAPBonusConfigs.Add(bonus);
}

TEST(FirstIAPBonus, ReleasesOneStepADayAfterTheFirstPurchase) {
    TestPlayer player(Configure);
    const auto& progress = player.Listen<FirstIAPBonusProgressionMessage>();
    const auto claim = [&] { return player.Do(FirstIAPBonusClaimCurrentStepRewardAction()); };
    player.GameOnSessionStarted();
    EXPECT_EQ(claim(), ActionResult::InvalidEventState);
    EXPECT_EQ(player.log.back(), "[FirstIAPBonus] Trying to claim step index: 0 reward while event not active, event "
                                 "is not activated, config is not present or all rewards already claimed");

    player.GameOnClaimedInAppProduct();
    player.GameOnClaimedInAppProduct();
    ASSERT_EQ(progress.size(), 1u);
    EXPECT_TRUE(progress[0].isStart);
    EXPECT_EQ(claim(), ActionResult::Success);
    player.StartClock(player.Now() + ModelDuration(24h));
    EXPECT_EQ(claim(), ActionResult::InvalidEventState);
    EXPECT_EQ(player.log.back(),
              "[FirstIAPBonus] Trying to claim step index: 1 when it's not ready to claim, step state is: InProgress");
    player.StartClock(player.Now() + ModelDuration(1ms));
    EXPECT_EQ(claim(), ActionResult::Success);
    EXPECT_FALSE(progress.back().isCompleted);

    EXPECT_EQ(player.Do(FirstIAPBonusSkipDelayToClaimCheatAction()), ActionResult::Success);
    EXPECT_EQ(claim(), ActionResult::Success);
    EXPECT_TRUE(progress.back().isCompleted);
    EXPECT_EQ(progress.back().claimedStepIndex, 2);
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 111);
    EXPECT_EQ(claim(), ActionResult::InvalidEventState);
    EXPECT_EQ(player.FirstIAPBonus().GetStepState(2, player.Now()), FirstIAPBonusStepState::Claimed);
    EXPECT_FALSE(player.FirstIAPBonus().GetNextClaimAvailableTime());
}

TEST(FirstIAPBonus, RefusesClaimsWithoutAConfiguration) {
    TestPlayer player(Configure);
    player.GameOnClaimedInAppProduct(); // before the first session, which selects the bonus
    EXPECT_EQ(player.FirstIAPBonus().GetStepState(0, player.Now()), FirstIAPBonusStepState::InProgress);
    EXPECT_EQ(player.Do(FirstIAPBonusClaimCurrentStepRewardAction()), ActionResult::InvalidEventState);
    EXPECT_TRUE(player.FirstIAPBonus().GetStepRewards(0).IsEmpty());
}

TEST(FirstIAPBonus, KeepsTheStartedBonusWhenAnotherIsActive) {
    TestPlayer player(Configure);
    FirstIAPBonusData& bonus = player.FirstIAPBonus();
    bonus.activeConfig = &player.Config().firstIAPBonusConfigs["old"];
    player.GameOnClaimedInAppProduct();
    player.GameOnSessionStarted();
    EXPECT_EQ(bonus.activeConfig->firstIAPBonusId, "old");
}

TEST(FirstIAPBonus, RemovesItsBadgesOneByOne) {
    TestPlayer player(Configure);
    const FirstIAPBonusNotificationsData& seen = *player.FirstIAPBonus().notificationsData;
    EXPECT_EQ(player.Do(FirstIAPBonusSetNotificationsDataAction::CreatePromoPopupVisited()), ActionResult::Success);
    EXPECT_TRUE(seen.isPromoPopupVisited);
    EXPECT_FALSE(seen.isShopSectionVisited);
    EXPECT_EQ(player.Do(FirstIAPBonusSetNotificationsDataAction::CreateShopSectionVisited()), ActionResult::Success);
    EXPECT_TRUE(seen.isShopSectionVisited);
    EXPECT_EQ(player.messages.size(), 2u);
}

TEST(FirstIAPBonus, FollowsTheTablesUntilTheFirstPurchase) {
    TestPlayer player(Configure);
    FirstIAPBonusData& bonus = player.FirstIAPBonus();
    bonus.activeConfig = &player.Config().firstIAPBonusConfigs["old"]; // of an earlier session
    player.GameOnSessionStarted();
    EXPECT_EQ(bonus.activeConfig->firstIAPBonusId, "bonus");
}

} // namespace vettle
