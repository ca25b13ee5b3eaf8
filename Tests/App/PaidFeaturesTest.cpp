#include "App/GameHost.h"
#include "Features/FirstIAPBonus/FirstIAPBonusScreens.h"
#include "Features/GrowthFund/GrowthFundGroupContent.h"
#include "Features/GrowthFund/GrowthFunds.h"
#include "Features/LiveEvents/RollingOffersEvent.h"
#include "Features/MonthlySubscription/MonthlySubscriptionGroupContent.h"
#include "Features/Offers/OfferPopUp.h"
#include "Features/RollingOffers/RollingOffersScreens.h"
#include "Features/Shop/ShopWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Services/Offers/OfferService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/RollingOffers/RollingOffersActions.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "Tests/Support/Writable.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// everything is on sale from this day on
constexpr UtcTime kThirdDay = std::chrono::sys_days(std::chrono::January / 7 / 2026) + 12h;

struct PaidFeaturesTest : testing::Test {
    PaidFeaturesTest() : game({.files = UnlockedPlayer(), .date = kThirdDay, .acceptsCheats = true}) {
        EnterWorkshop(game);
    }
    void OpenSection(const char* section) {
        OpenShop({.source = "Test", .sectionId = section});
        game.Run(2s);
    }
    void BuyFromChainPromotion() {
        Services().popups.EnqueueLast<RollingOffersPromoPopup>(
            {Services().liveEvents.GetEventHandler<RollingOffersEventHandler>().GetActiveEvents().front()->id});
        game.Run(2s);
        const Node& button = game.Get("Offer_0/buyButton");
        freeOfferPosition = game.engine.screen.ToScreen(button, button.Rectangle().Centre());
        game.Tap(button);
        game.RunUntil([&] { return game.Shows<ScrollRewardsSolidWindow>(); }, 5s);
    }
    void CloseRewards() {
        for (int i = 0; i < 40 && !Services().ui.IsTopWindow(UIId::ShopWindow); ++i) {
            Services().ui.CloseTopWindow();
            game.Run(500ms);
        }
        game.Run(2s);
    }
    const PlayerModel& Player() { return game.backend.Player(); }
    int Vuvo() { return Player().Currencies().GetAmount(CurrenciesType::Vuvo); }
    bool Has(std::string_view path) { return game.engine.stage.FindActive(path) != nullptr; }

    GameHost game;
    Vector2 freeOfferPosition; // the place of the chain's first offer, which is free
};

TEST_F(PaidFeaturesTest, ChainSellsItsOffersInOrder) {
    Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 5000)});
    const RollingOffersEventModel& chain =
        Services().liveEvents.GetEventHandler<RollingOffersEventHandler>().GetActiveEvents().front()->Model();
    const auto& offers = chain.EventContent()->offers;
    OpenShop({.source = "Test", .sectionId = "RollingOffers", .tabId = ToText(chain.id)});
    game.Run(2s);
    const int before = Vuvo();
    game.Tap("Offer_1/lockedPrice");
    game.Run(500ms);
    EXPECT_EQ(Vuvo(), before);
    EXPECT_TRUE(Has("lockedHint/messageObject"));
    int left = before;
    for (int i = 0; i < offers.Size(); ++i) {
        const std::string button = Format("Offer_{0}/buyButton", i);
        game.Tap(button);
        game.Run(1s);
        if (!offers[i]->IsFree()) left -= offers[i]->ResourcePrice()->amount;
        left += AmountIn(offers[i]->rewards, CurrenciesType::Vuvo);
        EXPECT_EQ(Vuvo(), left) << i;
        CloseRewards();
        EXPECT_FALSE(Has(button)) << i;
    }
    EXPECT_EQ(game.Text("content/noOffersState"), "The belt is empty. You have it all!");
}

// The player stays on the same page, although another chain is running.
TEST_F(PaidFeaturesTest, OpenChainShowsThatItHasEnded) {
    const RollingOffersEventController& chain =
        *Services().liveEvents.GetEventHandler<RollingOffersEventHandler>().GetActiveEvents().front();
    const std::string id = ToText(chain.id);
    static_cast<TestDevice&>(*game.device)
        .setClock.Set(UtcTime(chain.Model().schedule->EnabledEndTime().ToChrono()) - 20s);
    game.Run(5s);
    Services().popups.TerminateAll();
    OpenShop({.source = "Test", .sectionId = "RollingOffers", .tabId = id});
    game.Run(2s);
    ASSERT_TRUE(Has("Offer_0/buyButton"));
    game.Run(20s);
    Services().offers.onOffersRefreshed.Raise(true); // another offer has ended, too, and the shop is rebuilt
    game.Run(1s);
    EXPECT_TRUE(Has("Tab_" + id)) << game.Tree();
    EXPECT_EQ(game.Text("content/noOffersState"), Translate("rolling_offers_nothing"));
}

TEST_F(PaidFeaturesTest, SubscriptionPaysEachDayOnce) {
    const ActionOutcome signedUp =
        game.backend.ExecuteAction(MonthlySubscriptionActivateCheatAction(MonthlySubscriptionId("workshop_pass")));
    ASSERT_TRUE(signedUp == ActionResult::Success);
    OpenSection("MonthlySubscription");
    EXPECT_TRUE(game.IsInReach(game.Get("pages/barImages"))) << "the dots must show that there are more days";
    const int before = Vuvo();
    for (int press = 0; press < 2; ++press) {
        game.Tap("cards/0");
        game.Run(1s);
        CloseRewards();
    }
    const int dailyReward = AmountIn(Player().MonthlySubscription().activeConfig->dailyReward, CurrenciesType::Vuvo);
    EXPECT_EQ(Vuvo(), before + dailyReward);
    game.Tap("cards/1"); // available tomorrow
    game.Run(1s);
    EXPECT_EQ(Vuvo(), before + dailyReward);
    EXPECT_EQ(Player().MonthlySubscription().claimedDayIndices.Size(), 1);
}

TEST_F(PaidFeaturesTest, OpenNightShiftFollowsTheSubscription) {
    Services().ui.OpenWindow(UIId::IdleIncomeWindow);
    game.Run(2s);
    PressAway(game); // closes the news about faster income
    game.Tap("IdleIncomeWindow/moreRewardsButton");
    game.Run(1s);
    (void)game.backend.ExecuteAction(MonthlySubscriptionActivateCheatAction(MonthlySubscriptionId("workshop_pass")));
    game.Tap("IdleIncomeMoreRewardsWindow/closeButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("IdleIncomeWindow/boostText"), Translate("feature_idle_income_activated_boost"));

    game.Tap("IdleIncomeWindow/moreRewardsButton");
    game.Run(1s);
    const std::string twice = game.Text("IdleIncomeMoreRewardsWindow/amounts");
    Writable(*Player().MonthlySubscription().activeConfig).durationDays = 0; // it has ended
    game.Run(100ms);
    EXPECT_NE(game.Text("IdleIncomeMoreRewardsWindow/amounts"), twice);
}

TEST_F(PaidFeaturesTest, SubscriptionIsConfirmedInAnotherSection) {
    OpenSection("MonthlySubscription");
    game.Tap("prePurchase/buyButton");
    game.SetFault("late:3000");
    game.Tap("ModalChoicePopup/confirmButton");
    game.Tap("Section_Currency");
    game.RunUntil([&] { return game.Shows<MonthlySubscriptionPurchasePopup>(); }, 10s);
    game.SetFault("-late");
    game.Tap("MonthlySubscriptionPurchasePopup/nextButton");
    game.RunUntil([&] { return game.Shows<ScrollRewardsSolidWindow>(); }, 10s);
}

TEST_F(PaidFeaturesTest, ApprovedPurchaseIsShownOnce) {
    for (const char* section : {"MonthlySubscription", "GrowthFund"}) {
        SCOPED_TRACE(section);
        OpenSection(section);
        game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
        game.Tap(Format("{0}GroupContent/buyButton", section));
        game.RunUntil([&] { return game.Shows<ErrorPopUp>(); }, 5s);
        game.device->store.Approve();
        game.RunUntil([&] { return game.device->store.Unfinished().IsEmpty(); }, 10s);
        PressAway(game);
        game.Run(1s);
        EXPECT_TRUE(game.Shows<MonthlySubscriptionPurchasePopup>() || game.Shows<GrowthFundPurchaseCompletedPopup>());
        game.Tap(Has("MonthlySubscriptionPurchasePopup") ? "MonthlySubscriptionPurchasePopup/nextButton"
                                                         : "GrowthFundPurchaseCompletedPopup/confirmButton");
        game.Run(1s);
        CloseRewards();
        EXPECT_FALSE(Services().news.HasNews()) << "the workshop would show the purchase again";
    }
}

TEST_F(PaidFeaturesTest, PromotedOfferStaysOpenWhenAnotherPaymentIsApproved) {
    game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
    Services().iap.PayAsync("com.vettle.vuvo_80", Poly<BackendPurchaseContent>(OfferPurchaseContent()));
    game.Tap("Offer_starter_pack/entryButton");
    game.RunUntil([&] { return game.Shows<OfferPopUp>(); }, 5s);
    game.device->store.Approve();
    game.Run(2s);
    EXPECT_TRUE(game.Shows<OfferPopUp>());
    game.Tap(game.Get("OfferPopUp/titleText")); // an untouched pop-up would stay in front of the settings
    Services().ui.OpenWindow(UIId::SettingsWindow);
    game.Run(1s);
    game.Tap("SettingsWindow/closeButton");
    game.Run(2s);
    EXPECT_TRUE(game.IsInReach(game.Get("OfferPopUp/closeButton"))) << game.Tree();
}

TEST_F(PaidFeaturesTest, FundPaysForEarlierProgress) {
    OpenSection("GrowthFund");
    game.Tap("Tab_saga_1");
    game.Tap("milestone/claimButton");
    game.Run(1s);
    EXPECT_THAT(game.Text("GrowthFundPurchasePopup/descriptionText"), testing::HasSubstr("“Campaign”"));
    const int before = Vuvo();
    (void)game.backend.ExecuteAction(GrowthFundPurchaseCheatAction(GrowthFundId("saga_1"), true));
    game.Run(1s);
    game.Tap("GrowthFundPurchaseCompletedPopup/nextButton");
    game.Run(2s);
    const GrowthFundConfig& fund = Player().Config().growthFunds[GrowthFundId("saga_1")];
    const int reached = GrowthFundExtensions::GetReachedCount(fund, Player());
    EXPECT_GE(reached, 2) << "this test needs several milestones";
    int expectedReward = 0;
    for (int i = 0; i < reached; ++i)
        expectedReward += AmountIn(GrowthFundExtensions::GetMilestonesConfig(fund, Player())->milestones[i]->rewards,
                                   CurrenciesType::Vuvo);
    EXPECT_EQ(Vuvo(), before + expectedReward) << "the rewards for stars won before the purchase";
    CloseRewards();
    EXPECT_EQ(Player().GrowthFunds().TryGetState(GrowthFundId("saga_1"))->claimedMilestones.Size(), reached);
    EXPECT_TRUE(Has("fund/toMapButton"));
    EXPECT_FALSE(Has("fund/buyButton"));
}

TEST_F(PaidFeaturesTest, FundWithUnclaimedRewardsIsMarkedAndShownFirst) {
    (void)game.backend.ExecuteAction(GrowthFundPurchaseCheatAction(GrowthFundId("saga_1"), false));
    const auto badge = [] { return Services().shop.BadgeOf(*Services().shop.Find(SectionId("GrowthFund"))); };
    EXPECT_EQ(badge(), ShopSectionNotificationType::GiftBox);
    OpenSection("GrowthFund");
    EXPECT_TRUE(Has("fund/toMapButton"))
        << "the campaign fund comes first, though the tower fund precedes it in the list";
    const List<int> reached = GrowthFundExtensions::GetClaimableIndexes(
        *Player().Config().growthFunds.Find(GrowthFundId("saga_1")), Player());
    (void)game.backend.ExecuteAction(ClaimGrowthFundMilestonesAction(GrowthFundId("saga_1"), reached, false));
    EXPECT_NE(badge(), ShopSectionNotificationType::GiftBox);
}

TEST_F(PaidFeaturesTest, BoughtFundIsVisibleBeforeTheEarlierOneIsComplete) {
    (void)game.backend.ExecuteAction(GrowthFundPurchaseCheatAction(GrowthFundId("saga_2"), false));
    OpenSection("GrowthFund");
    EXPECT_TRUE(Has("Tab_saga_2")) << "saga_1 isn't completed";
}

TEST(GrowthFunds, AreHiddenWhileTheirTowerIsLocked) {
    GameHost game{{.files = GrownPlayer()}};
    EnterWorkshop(game);
    const std::vector<const GrowthFundConfig*> funds = GetVisibleFunds(game.backend.Player());
    ASSERT_EQ(funds.size(), 1);
    EXPECT_EQ(funds.front()->growthFundId, GrowthFundId("saga_1"));
}

TEST_F(PaidFeaturesTest, ChainReopensWhenItsCoinsHaveLanded) {
    BuyFromChainPromotion();
    game.Run(2s);
    game.Tap("ScrollRewardsSolidWindow/closeButton");
    game.RunUntil([this] { return Has("CurrencyCollector/coin"); }, 1s);
    game.RunUntil([this] { return game.Shows<RollingOffersPromoPopup>(); }, 5s);
    EXPECT_FALSE(Has("CurrencyCollector/coin")) << "the pop-up covers their counter";
}

TEST_F(PaidFeaturesTest, ChainReopensInTheWorkshopAfterAPurchase) {
    BuyFromChainPromotion();
    game.Run(2s);
    EXPECT_FALSE(game.Shows<RollingOffersPromoPopup>()) << "the promotion closes for the rewards";
    Services().ui.CloseTopWindow();
    game.RunUntil([&] { return game.Shows<RollingOffersPromoPopup>(); }, 10s);
    game.Run(3s);
    EXPECT_TRUE(Has("Offer_1/buyButton"));
    const int before = Vuvo();
    game.TapAt(freeOfferPosition);
    EXPECT_EQ(Vuvo(), before) << "the next offer's price must be in another place";
}

TEST_F(PaidFeaturesTest, PromotedChainShowsWhatWasBoughtInTheShopMeanwhile) {
    const ModelGuid chain =
        Services().liveEvents.GetEventHandler<RollingOffersEventHandler>().GetActiveEvents().front()->id;
    Services().popups.EnqueueLast<RollingOffersPromoPopup>({chain});
    game.Tap("RollingOffersPromoPopup/currencyComponent/buyButton");
    game.Run(1s);
    ASSERT_EQ(game.backend.ExecuteAction(RollingOfferBuyForResourceAction(chain, 0)), ActionResult::Success);
    game.Tap("ShopWindow/closeButton");
    game.Run(1s);
    EXPECT_TRUE(Has("RollingOffersPromoPopup/Offer_1/buyButton"));
}

TEST_F(PaidFeaturesTest, ChainReopensBeforeAMessageThatOpensByItself) {
    BuyFromChainPromotion();
    game.Run(2s);
    game.Tap("ScrollRewardsSolidWindow/closeButton");
    game.RunUntil([this] { return !game.Shows<ScrollRewardsSolidWindow>(); }, 1s);
    game.Run(100ms);
    ShowErrorPopup();
    game.RunUntil([&] { return game.Shows<RollingOffersPromoPopup>(); }, 5s);
    game.Run(1s);
    game.Tap("RollingOffersPromoPopup/closeButton");
    game.RunUntil([&] { return game.Shows<ErrorPopUp>(); }, 5s);
}

struct AfterChainRewards : PaidFeaturesTest, testing::WithParamInterface<const char*> {};

TEST_P(AfterChainRewards, ChainStaysClosedIfThePlayerOpensSomethingElse) {
    BuyFromChainPromotion();
    game.Run(2s);
    game.Tap("ScrollRewardsSolidWindow/closeButton");
    game.RunUntil([this] { return Has("CurrencyCollector/coin"); }, 1s);
    game.Tap(GetParam());
    game.Run(4s);
    game.engine.input.PressKey(Key::Back);
    game.Run(2s);
    EXPECT_TRUE(Foreground::Now().IsWorkshopAlone()) << "only what the player opened was to close";
}

INSTANTIATE_TEST_SUITE_P(WindowAndPopup, AfterChainRewards,
                         testing::Values("menu/shopButton", "RollingOffers/entryButton")); // another chain

TEST_F(PaidFeaturesTest, ChainDoesNotReopenAfterAReloadDuringItsRewards) {
    BuyFromChainPromotion();
    CapturedLog log;
    game.engine.input.PressKey(Key::R);
    game.Run(10s);
    ExpectNoExceptions(log);
    EXPECT_TRUE(Foreground::Now().IsWorkshopAlone());
}

// Four visits a day. After one promotion is closed, another one may open.
TEST(Promotions, OpenByThemselvesAtMostTwiceADay) {
    MemoryFiles files = UnlockedPlayer();
    const UtcTime start(std::chrono::sys_days(std::chrono::year(2026) / 1 / 6));
    int total = 0;
    for (int day = 0; day < 6; ++day) {
        int shown = 0;
        for (const std::chrono::hours hour : {7h, 12h, 18h, 22h}) {
            GameHost game{{.files = files, .date = start + std::chrono::days(day) + hour}};
            game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
            for (int i = 0; i < 12; ++i) {
                game.Run(1s);
                const bool isPromotion = game.Shows<OfferPopUp>() || game.Shows<RollingOffersPromoPopup>() ||
                                         game.Shows<FirstIAPBonusPromoPopupView>();
                shown += isPromotion;
                if (isPromotion)
                    game.Tap("closeButton");
                else if (!Services().ui.IsTopWindow(UIId::WorkshopHUD))
                    Services().ui.CloseTopWindow();
                else if (game.Shows<PopupView>())
                    (void)PressAway(game);
            }
            files = FilesOf(game);
        }
        EXPECT_LE(shown, 2) << "day " << day;
        total += shown;
    }
    EXPECT_GE(total, 4);
}

} // namespace
} // namespace vettle
