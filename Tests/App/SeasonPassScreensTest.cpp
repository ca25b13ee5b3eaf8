#include "App/GameHost.h"
#include "Features/SeasonPass/SeasonPassPopups.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct SeasonPassScreens : testing::Test {
    SeasonPassScreens() : game({.files = OpenPlayer(), .acceptsCheats = true}) {
        EnterWorkshop(game);
        Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000)});
        season = FindSeason();
    }
    void Open() {
        Services().ui.OpenWindowWithLoadingScreenAsync<SeasonPassWindow>(
            {.parameter = SeasonPassWindowParameters{season->id}});
        game.RunUntil([&] { return game.Shows<SeasonPassWindow>(); }, 10s);
        game.Run(2s);
    }

    GameHost game;
    const SeasonPassEventController* season = nullptr;
};

TEST_F(SeasonPassScreens, PremiumBringsWhatHasBeenReachedAndOnlyOnce) {
    ASSERT_TRUE(season);
    Open();
    const auto vuvo = [] { return Services().backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo); };
    const int before = vuvo();

    game.Tap("SeasonPassWindow/reachButton");
    game.Tap("ReachLevelPopup/moreLevelsButton");
    game.Run(500ms);
    const int price = std::stoi(game.Text("ReachLevelPopup/priceText"));
    game.Tap("ReachLevelPopup/buyButton");
    game.Run(1s);
    EXPECT_GT(price, 0);
    EXPECT_EQ(vuvo(), before - price);
    ASSERT_EQ(season->Model().currentStageIndex, 2);

    int reached = 0; // vuvo on the premium track
    for (const int stage : {0, 1})
        for (const auto& reward : season->Model().RewardsOf({0, stage}, Track::Premium))
            if (const auto* const currency = reward.As<CurrencyReward>()) reached += currency->amount;
    game.Tap("SeasonPassWindow/premiumRewards/rewardButton"); // which is locked: it leads to the offers
    game.RunUntil([&] { return game.Shows<PremiumPassBuyPopup>(); }, 5s);
    game.Run(1s);
    game.Tap("PremiumPassBuyPopup/offer/buyButton");
    game.Tap("ModalChoicePopup/rejectButton");
    game.Run(1s);
    EXPECT_FALSE(season->Model().IsChapterPremiumUnlocked(0)) << "he has not paid";
    game.Tap("PremiumPassBuyPopup/offer/buyButton");
    game.Tap("ModalChoicePopup/confirmButton");
    game.Tap("EventInfoPopup/gotItButton");
    game.RunUntil([&] { return game.Shows<ScrollRewardsSolidWindow>(); }, 5s);
    EXPECT_TRUE(season->Model().IsChapterPremiumUnlocked(0));
    EXPECT_EQ(vuvo(), before - price + reached);

    for (int i = 0; i < 20 && !Services().ui.IsTopWindow(UIId::SeasonPassWindow); ++i) {
        Services().ui.CloseTopWindow();
        game.Run(500ms);
    }
    EXPECT_FALSE(season->Model().CanClaim({0, 0}, Track::Premium));
    EXPECT_EQ(game.Text("SeasonPassWindow/premiumText"), "Premium is yours");
    EXPECT_FALSE(game.Shows<PremiumPassBuyPopup>());
}

TEST_F(SeasonPassScreens, BehindTheLastStageTheChestGivesWhatHasBeenEarned) {
    ASSERT_TRUE(season);
    Open();
    ASSERT_EQ(Services().backend.ExecuteAction(AddSeasonPassPointsCheatAction(10'000)), ActionResult::Success);
    ASSERT_GT(season->Model().endlessChestEarnedCount, 0);
    game.Run(1s);
    game.Find<SeasonPassWindow>()->FindAllBelow<SeasonPassTab>().at(1)->Click();
    game.Run(1s);
    auto& chest = dynamic_cast<Button&>(game.Get("SeasonPassWindow/endlessChest/cardButton"));
    chest.Click();
    chest.Click();
    game.Run(2s);
    EXPECT_FALSE(Services().ui.IsTopWindow(UIId::SeasonPassWindow)) << "he is shown what was in it";
    EXPECT_EQ(season->Model().endlessChestEarnedCount, 0);
    EXPECT_TRUE(season->Model().CanClaim({0, 0}, Track::Free)) << "the chest alone was opened";
}

} // namespace
} // namespace vettle
