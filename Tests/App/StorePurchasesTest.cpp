#include "App/GameHost.h"
#include "Features/Start/States/ReloadState.h"
#include "Platform/Device/Device.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "Simulation/SimulatedPlayer.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

int SmallPackAmount() {
    return AmountIn(GameContent::Get().config->offers[OfferId("vuvo_80")].rewards, CurrenciesType::Vuvo);
}

Poly<BackendPurchaseContent> SmallVuvoPack(const char* offer = "vuvo_80") {
    OfferPurchaseContent content;
    content.groupId = "vuvo";
    content.offerId = offer;
    content.rewards = {CurrencyReward(CurrenciesType::Vuvo, SmallPackAmount())};
    return Poly<BackendPurchaseContent>(content);
}

// A player whose game can be killed at any moment.
struct Buyer {
    explicit Buyer(MemoryFiles files = GrownPlayer(), std::optional<UtcTime> date = {}) {
        Start(std::move(files), date);
    }
    void Start(MemoryFiles files, std::optional<UtcTime> date = {}) {
        host.reset();
        host = std::make_unique<GameHost>(GameOptions{.files = std::move(files), .date = date, .acceptsCheats = true});
        WaitForSession();
    }
    MemoryFiles& Files() { return static_cast<TestDevice&>(*host->device).memory; }
    const PlayerModel& Player() { return host->backend.Player(); }
    void WaitForSession() {
        for (int i = 0; i < 3000 && !host->backend.Connection().IsConnected(); ++i) Pass(1);
        Pass(10);
    }
    Store& TheStore() { return host->device->store; }
    int Vuvo() { return host->backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo); }
    void Pass(int frames) {
        for (int i = 0; i < frames; ++i) {
            host->Run(10ms);
            for (const StorePurchase& purchase : TheStore().Unfinished()) paid.insert(purchase.transaction);
        }
    }
    // unlocks the season and completes its first chapter, whose premium rewards are still locked
    void OpenNextChapter() {
        SeasonPassFeatureUnlockReward unlock;
        unlock.isSeasonPassUnlock = true;
        Grant(*host, {unlock});
        int points = 0;
        for (const auto& stage : EventsOf<SeasonPassEventModel>(Player()).back()->EventContent()->chapters[0]->stages)
            points += stage->pointsToComplete;
        EXPECT_EQ(host->backend.ExecuteAction(AddSeasonPassPointsCheatAction(points)), ActionResult::Success);
        host->backend.Connection().Save();
    }
    void Kill() { Start(FilesOfKilled(*host)); }

    std::unique_ptr<GameHost> host;
    std::set<Text> paid;
};

TEST(StorePurchases, EachPaymentIsGrantedOnceDespiteInterruptions) {
    std::mt19937 dice(7);
    const auto chance = [&](int percent) { return static_cast<int>(dice() % 100) < percent; };
    Buyer buyer;
    buyer.TheStore().confirmPurchase = nullptr;
    const int before = buyer.Vuvo();
    for (int i = 0; i < 60; ++i) {
        buyer.TheStore().confirmPurchase = nullptr;
        if (chance(50)) buyer.TheStore().nextAnswer = ValuesOf<StoreAnswer>()[dice() % ValuesOf<StoreAnswer>().size()];
        Services().iap.PayAsync("com.vettle.vuvo_80", SmallVuvoPack());
        if (chance(25)) buyer.host->SetFault("loss:+ConnectionLost*1");
        buyer.Pass(static_cast<int>(dice() % 12));
        if (chance(40)) buyer.Kill();
        if (chance(20)) buyer.TheStore().Approve();
        buyer.WaitForSession();
    }
    buyer.Kill(); // this approves the payments that are waiting
    buyer.Pass(200);
    EXPECT_GT(buyer.paid.size(), 20u);
    EXPECT_EQ(buyer.Vuvo(), before + SmallPackAmount() * static_cast<int>(buyer.paid.size()));
    EXPECT_TRUE(buyer.TheStore().Unfinished().IsEmpty());
}

// Each phase of the tutorial starts with the currencies from its table.
TEST(StorePurchases, PurchaseIsGrantedAfterTheTutorial) {
    Buyer buyer{MemoryFiles()};
    buyer.host->Tap("PrivacyPolicyPopup/acceptButton");
    buyer.WaitForSession();
    const int before = buyer.Vuvo();
    buyer.TheStore().confirmPurchase = nullptr;
    const Task<Payment> payment = Services().iap.PayAsync("com.vettle.vuvo_80", SmallVuvoPack());
    buyer.Pass(100);
    ASSERT_TRUE(payment.IsDone());
    EXPECT_EQ(payment.Result().end, PaymentEnd::Late);
    EXPECT_EQ(buyer.Vuvo(), before);
    for (const MainTutorialPhase phase : ValuesOf<MainTutorialPhase>())
        if (phase != MainTutorialPhase::None)
            EXPECT_EQ(buyer.host->backend.ExecuteAction(AddCompletedTutorialAction(ToName(phase))),
                      ActionResult::Success);
    buyer.Start(FilesOf(*buyer.host));
    buyer.Pass(50);
    EXPECT_EQ(buyer.Vuvo(), before + SmallPackAmount());
}

TEST(StorePurchases, CrashReportsContainTheStateOfTheStore) {
    Buyer buyer;
    buyer.TheStore().nextAnswer = StoreAnswer::Declined;
    Services().iap.PayAsync("com.vettle.vuvo_80", SmallVuvoPack());
    buyer.Pass(20);
    std::vector<std::string> states;
    for (const AnalyticsCall& call : buyer.host->device->appAnalytics.calls)
        if (call.operation == "crash key" && call.name == "store")
            states.push_back(std::get<std::string>(call.values[0].second));
    EXPECT_THAT(states, testing::ElementsAre("ready", "paying for com.vettle.vuvo_80", "Declined com.vettle.vuvo_80"));
}

TEST(StorePurchases, PaymentWaitingForApprovalIsNotSoldAgain) {
    Buyer buyer;
    const int before = buyer.Vuvo();
    for (int i = 0; i < 2; ++i) {
        buyer.TheStore().nextAnswer = StoreAnswer::WaitsForApproval;
        const Task<Payment> payment = Services().iap.PayAsync("com.vettle.vuvo_80", SmallVuvoPack());
        buyer.Pass(20);
        ASSERT_TRUE(payment.IsDone());
        EXPECT_EQ(payment.Result().end, PaymentEnd::WaitsForApproval);
        EXPECT_EQ(buyer.TheStore().Unfinished().Size(), 1);
    }
    buyer.TheStore().Approve();
    buyer.Pass(50);
    EXPECT_EQ(buyer.Vuvo(), before + SmallPackAmount());
}

Poly<BackendPurchaseContent> Premium(int chapter, int extraPoints) {
    OfferPurchaseContent content;
    content.groupId = "season";
    content.offerId = OfferId(Format("season_premium_{0}_{1}", chapter, extraPoints));
    content.rewards = {SeasonPassPremiumReward(chapter, extraPoints)};
    return Poly<BackendPurchaseContent>(content);
}

TEST(StorePurchases, PendingPaymentBlocksOnlyConflictingOffers) {
    Buyer buyer;
    buyer.OpenNextChapter();
    struct Case {
        const char* name;
        const char* product;
        Poly<BackendPurchaseContent> content;
        bool isSold;
    };
    for (const Case& c :
         {Case{"the first premium", "com.vettle.season_premium", Premium(0, 0), true},
          Case{"a better premium of the same chapter", "com.vettle.season_premium_plus", Premium(0, 500), false},
          Case{"the next chapter's premium, with the same product", "com.vettle.season_premium", Premium(1, 0), true},
          Case{"something else", "com.vettle.vuvo_80", SmallVuvoPack(), true}}) {
        SCOPED_TRACE(c.name);
        const int before = buyer.TheStore().Unfinished().Size();
        buyer.TheStore().nextAnswer = StoreAnswer::WaitsForApproval;
        Services().iap.PayAsync(c.product, c.content);
        buyer.Pass(20);
        EXPECT_EQ(buyer.TheStore().Unfinished().Size(), before + c.isSold);
    }
}

// The server grants the premium while the season runs. The season ends before the answer arrives.
TEST(StorePurchases, LatePremiumAppliesToTheNextSeason) {
    const UtcTime end = NextRound("season_of_rust", std::chrono::sys_days(std::chrono::year(2026) / 2 / 15)).endsAt;
    Buyer buyer(GrownPlayer(), end - 30s);
    buyer.TheStore().confirmPurchase = nullptr;
    const auto season = [&] { return EventsOf<SeasonPassEventModel>(buyer.Player()).back(); };
    ASSERT_TRUE(season()->IsInActivePhase());
    buyer.OpenNextChapter();
    while (UtcTime(buyer.host->device->clock.UtcNow()) < end - 2s) buyer.Pass(10);
    buyer.host->SetFault("late:4000");
    const Task<Payment> payment = Services().iap.PayAsync("com.vettle.season_premium", Premium(0, 0));
    buyer.Pass(1000);
    ASSERT_TRUE(payment.IsDone());
    EXPECT_EQ(payment.Result().end, PaymentEnd::Kept);
    Services().news.MarkSeen(payment.Result());
    EXPECT_TRUE(Services().news.file.Find(payment.Result().id)) << "the order tells what to deliver";
    EXPECT_FALSE(season()->IsChapterPremiumUnlocked(0));
    EXPECT_EQ(buyer.TheStore().Unfinished().Size(), 1);

    buyer.Start(MemoryFiles(buyer.Files()), NextRound("season_of_rust", end).startsAt + 48h);
    buyer.host->Run(65s);
    ASSERT_TRUE(season()->IsInActivePhase());
    EXPECT_TRUE(season()->IsChapterPremiumUnlocked(0));
    EXPECT_TRUE(buyer.TheStore().Unfinished().IsEmpty());
}

TEST(StorePurchases, PaymentsContinueWhileTheServerDoesNotAnswer) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    OpenShop({.source = "Test", .sectionId = "Currency"});
    game.Run(2s);
    const auto vuvo = [] { return Services().backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo); };
    int expected = vuvo();
    game.SetFault("silent");
    for (const char* const offer : {"vuvo_80", "vuvo_500"}) {
        SCOPED_TRACE(offer);
        game.device->store.nextAnswer = StoreAnswer::Paid;
        game.Tap(Format("Offer_{0}/buyButton", offer));
        game.RunUntil([&] { return game.Shows<ErrorPopUp>(); }, 10s);
        EXPECT_EQ(game.Text("ErrorPopUp/description"), Translate("store_late"));
        game.Tap("ErrorPopUp/closeButton");
        game.Run(1s);
        expected += AmountIn(GameContent::Get().config->offers[OfferId(offer)].rewards, CurrenciesType::Vuvo);
    }
    game.SetFault("-silent");
    game.Run(3s);
    EXPECT_EQ(vuvo(), expected);
    EXPECT_TRUE(game.device->store.Unfinished().IsEmpty());
}

// The file with the orders may be damaged while a payment waits for approval.
TEST(StorePurchases, DamagedFilesDoNotLosePurchases) {
    Buyer buyer;
    buyer.TheStore().confirmPurchase = nullptr;
    buyer.TheStore().nextAnswer = StoreAnswer::WaitsForApproval;
    Services().iap.PayAsync("com.vettle.vuvo_80", SmallVuvoPack());
    buyer.Pass(20);
    const int before = buyer.Vuvo();
    const MemoryFiles whole = buyer.Files();
    const auto flip = [](std::size_t bit) {
        return [bit](MemoryFiles& files) { files.all.at("orders")[bit / 8] ^= static_cast<char>(1 << bit % 8); };
    };
    struct Case {
        const char* name;
        std::function<void(MemoryFiles&)> damage;
    };
    for (const Case& c : {Case{"the magic word", flip(2)}, Case{"the head", flip(60)}, Case{"the content", flip(500)},
                          Case{"all of the first", [](MemoryFiles& files) { files.all.erase("orders"); }},
                          Case{"both", [](MemoryFiles& files) {
                                   files.all.erase("orders");
                                   files.all.at("orders.copy").resize(40);
                               }}}) {
        SCOPED_TRACE(c.name);
        MemoryFiles damaged = whole;
        c.damage(damaged);
        buyer.Start(std::move(damaged)); // the restart approves the payment
        buyer.Pass(100);
        EXPECT_EQ(buyer.Vuvo(), before + SmallPackAmount());
        EXPECT_TRUE(buyer.TheStore().Unfinished().IsEmpty());
    }
}

TEST(StorePurchases, FullDeviceDoesNotBlockLaterPurchases) {
    Buyer buyer;
    buyer.TheStore().confirmPurchase = nullptr;
    const int before = buyer.Vuvo();
    for (const int bought : {1, 2}) {
        Services().iap.PayAsync("com.vettle.vuvo_80", SmallVuvoPack());
        buyer.host->RunUntil([&] { return !buyer.TheStore().Unfinished().IsEmpty(); }, 5s);
        buyer.Files().isFull = true;
        buyer.Pass(50);
        EXPECT_FALSE(buyer.TheStore().Unfinished().IsEmpty()) << "the store would forget a purchase that is not saved";
        buyer.Files().isFull = false;
        buyer.host->Run(61s);
        EXPECT_EQ(buyer.Vuvo(), before + bought * SmallPackAmount());
        EXPECT_TRUE(buyer.TheStore().Unfinished().IsEmpty());
    }
    buyer.Files().isFull = true;
    Services().iap.PayAsync("com.vettle.vuvo_80", SmallVuvoPack());
    buyer.Pass(20);
    EXPECT_TRUE(buyer.TheStore().Unfinished().IsEmpty()) << "paid for an order that is not saved";
}

TEST(StorePurchases, OrderStaysWhenTheStoreDoesNotListIt) {
    Buyer buyer;
    buyer.OpenNextChapter();
    buyer.TheStore().nextAnswer = StoreAnswer::WaitsForApproval;
    Services().iap.PayAsync("com.vettle.season_premium", Premium(1, 0));
    buyer.Pass(20);
    MemoryFiles files = buyer.Files();
    const std::string store = std::exchange(files.all["store"], {});
    files.all.erase("store");
    buyer.Start(std::move(files));
    files = buyer.Files();
    files.all["store"] = store;
    buyer.Start(std::move(files));
    buyer.Pass(100);
    EXPECT_TRUE(EventsOf<SeasonPassEventModel>(buyer.Player()).back()->IsChapterPremiumUnlocked(1))
        << "the order names the second chapter, though its product could also mean the first";
}

TEST(StorePurchases, OffersWithoutAnEffectAreNotSold) {
    Buyer buyer;
    const PlayerModel& player = buyer.host->backend.Player();
    struct Case {
        const char* name;
        Poly<PlayerReward> reward;
        bool canBeGranted;
    };
    for (const Case& c :
         {Case{"a currency", CurrencyReward(CurrenciesType::Vuvo, 1), true},
          Case{"keys of a chest whose event is not active", TLEChestKeyReward(1, "volcano_key"), false},
          Case{"the same, with a replacement", TLEChestKeyRewardContainer(TLEChestKeyReward(1, "volcano_key")), true},
          Case{"the premium of a chapter that no season has", SeasonPassPremiumReward(99, 0), false}}) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(c.reward->CanBeGranted(player), c.canBeGranted);
    }

    const GrowthFundConfig& fund = *std::ranges::find_if(
        player.Config().growthFunds, [](const GrowthFundConfig& each) { return !each.IsDeleted(); });
    const GrowthFundPurchaseContent content(fund.growthFundId, {});
    Session& session = buyer.host->backend.Connection();
    EXPECT_TRUE(session.CanDeliver(content));
    session.Purchase(Poly<BackendPurchaseContent>(content), {});
    buyer.Pass(20);
    EXPECT_FALSE(session.CanDeliver(content)) << "the player already has this fund";
}

// The store's answer comes from the phone, even if the game reloads meanwhile.
TEST(StorePurchases, PaymentResultIsShownAfterAReload) {
    struct Case {
        const char* name;
        std::function<void(Completion<bool>& sheet)> answer;
        const char* screen;
    };
    for (const Case& c :
         {Case{"paid", [](auto& sheet) { sheet.Complete(true); }, "ScrollRewardsSolidWindow"},
          Case{"refused", [](auto& sheet) { sheet.Fail(std::make_exception_ptr(std::runtime_error("no store"))); },
               "ErrorPopUp"},
          Case{"cancelled", [](auto& sheet) { sheet.Complete(false); }, nullptr}})
        for (const bool isLate : {false, true}) {
            SCOPED_TRACE(std::string(c.name) + (isLate ? " in the new game" : " while the old one ends"));
            GameHost game{{.files = UnlockedPlayer()}};
            EnterWorkshop(game);
            Completion<bool> sheet;
            game.device->store.confirmPurchase = [&sheet](const StoreProduct&) { return sheet.Result(); };
            BuyForMoneyAsync("com.vettle.vuvo_80", SmallVuvoPack());
            game.Run(500ms);
            Services().states.Enter<ReloadState>();
            if (isLate) game.Run(1s);
            c.answer(sheet);
            bool isShown = false;
            for (int look = 0; look < 20; ++look) {
                game.Run(500ms);
                isShown |= c.screen && game.engine.stage.FindActive(c.screen);
                PressAway(game);
            }
            EXPECT_EQ(isShown, c.screen != nullptr);
            EXPECT_FALSE(Services().news.HasNews());
        }
}

// The workshop checks for news whenever the last pop-up has closed.
TEST(StorePurchases, EachLatePurchaseIsShownOnce) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    int shown = 0;
    const Subscription opened =
        Services().ui.onWindowOpen.Listen([&](UIId id) { shown += id == UIId::ScrollRewardsSolidWindow; });
    Services().news.Add({.end = PaymentEnd::Kept, .content = SmallVuvoPack()});
    for (int i = 0; i < 3; ++i)
        Services().news.Add(
            {.content = SmallVuvoPack(), .granted = {{CurrencyReward(CurrenciesType::Vuvo, SmallPackAmount())}}});
    Services().news.onNews.Raise();
    for (int look = 0; look < 60; ++look) {
        game.Run(250ms);
        EXPECT_EQ(Services().currencies.GetShownAmount(CurrenciesType::Vuvo),
                  Services().currencies.GetAmount(CurrenciesType::Vuvo))
            << "the player has read about this purchase, so the currency bar must include it";
        PressAway(game);
    }
    EXPECT_EQ(shown, 3);
    EXPECT_FALSE(Services().news.HasNews());
}

// This also holds after a mail without a reward screen, whose end would not bring the workshop to the front again.
TEST(StorePurchases, PurchaseIsShownInTheWorkshopUntilThePlayerHasSeenIt) {
    GameHost game{{.files = UnlockedPlayer(), .date = std::chrono::sys_days(std::chrono::January / 8 / 2026)}};
    const auto isShown = [&](const char* screen) { return game.engine.stage.FindActive(screen) != nullptr; };
    const auto closeAll = [&] { // returns whether any reward screen opened
        bool hasScreen = false;
        for (int look = 0; look < 40; ++look) {
            game.Run(250ms);
            hasScreen |= isShown("ScrollRewardsTransparentWindow");
            PressAway(game);
        }
        return hasScreen;
    };
    EXPECT_TRUE(closeAll());
    SleepFor(game, 24h);
    const int vuvo = Services().backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo);
    EXPECT_FALSE(closeAll());
    const auto& letters = GameContent::Get().operations->mails;
    const auto gift = std::ranges::find(letters, 2, &PlannedMail::day);
    ASSERT_NE(gift, letters.end());
    EXPECT_EQ(Services().backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo),
              vuvo + AmountIn(gift->attachments, CurrenciesType::Vuvo));
    for (const char* const offer : {"vuvo_80", "vuvo_500"}) {
        game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
        Services().iap.PayAsync("com.vettle.vuvo_80", SmallVuvoPack(offer));
        game.Run(300ms);
    }
    game.device->store.Approve();
    game.Run(2s);
    EXPECT_TRUE(isShown("ScrollRewardsSolidWindow"));
    EXPECT_TRUE(Services().news.HasNews()) << "the second purchase must wait";
    PressAway(game);
    game.Run(2s);
    EXPECT_FALSE(Services().news.HasNews()) << "the second purchase is on the screen";
    Services().states.Enter<ReloadState>();
    bool isShownAgain = false;
    for (int look = 0; look < 40; ++look) {
        game.Run(250ms);
        isShownAgain |= isShown("ScrollRewardsSolidWindow");
        PressAway(game);
    }
    EXPECT_TRUE(isShownAgain);
    EXPECT_FALSE(Services().news.HasNews());
}

// Closes everything that opens, and counts how often `screen` appears.
int CountShown(GameHost& game, const char* screen) {
    int count = 0;
    bool isShown = false;
    for (int look = 0; look < 80; ++look) {
        game.Run(200ms);
        const bool isNow = game.engine.stage.FindActive(screen) != nullptr;
        const bool wasShown = std::exchange(isShown, isNow);
        count += isNow && !wasShown;
        isShown = isNow;
        PressAway(game);
        for (const char* const button :
             {"MonthlySubscriptionPurchasePopup/nextButton", "GrowthFundPurchaseCompletedPopup/nextButton",
              "GrowthFundPurchaseCompletedPopup/confirmButton"})
            if (Node* const node = game.engine.stage.FindActive(button)) dynamic_cast<Button&>(*node).Click();
    }
    return count;
}

TEST(StorePurchases, PaymentResultIsShownUntilThePlayerHasSeenIt) {
    struct Case {
        const char* name;
        const char* product;
        Poly<BackendPurchaseContent> content;
        const char* screen;
        StoreAnswer answer = StoreAnswer::Paid;
    };
    const std::vector<Case> cases{
        {"goods", "com.vettle.vuvo_80", SmallVuvoPack(), "ScrollRewardsSolidWindow"},
        {"premium", "com.vettle.season_premium", Premium(0, 0), "EventInfoPopup"},
        {"a subscription", "com.vettle.subscription_month",
         Poly<BackendPurchaseContent>(MonthlySubscriptionPurchaseContent("workshop_pass")),
         "MonthlySubscriptionPurchasePopup"},
        {"a fund", "com.vettle.growth_saga_1", Poly<BackendPurchaseContent>(GrowthFundPurchaseContent("saga_1", {})),
         "GrowthFundPurchaseCompletedPopup"},
        {"a refusal", "com.vettle.vuvo_80", SmallVuvoPack(), "ErrorPopUp", StoreAnswer::Declined}};
    for (const Case& c : cases)
        for (const char* const end : {"closed before", "closed over it", "reloaded over it"}) {
            SCOPED_TRACE(std::string(c.name) + ", " + end);
            auto game = std::make_unique<GameHost>(GameOptions{.files = UnlockedPlayer()});
            const auto kill = [&] {
                MemoryFiles files = FilesOfKilled(*game);
                game.reset();
                game = std::make_unique<GameHost>(GameOptions{.files = std::move(files)});
            };
            EnterWorkshop(*game);
            game->device->store.nextAnswer = c.answer;
            bool isPaid = false;
            const Subscription state = Services().iap.onStateChanged.Listen(
                [&](const std::string& now) { isPaid = now.starts_with(ToName(c.answer)); });
            BuyForMoneyAsync(c.product, c.content);
            const auto isShown = [&] { return game->engine.stage.FindActive(c.screen) != nullptr; };
            if (end == std::string_view("closed before"))
                game->RunUntil([&] { return isPaid; }, 5s);
            else
                game->RunUntil(isShown, 5s);
            end == std::string_view("reloaded over it") ? Services().states.Enter<ReloadState>() : kill();
            EXPECT_EQ(CountShown(*game, c.screen), 1) << game->Tree();
            kill();
            EXPECT_EQ(CountShown(*game, c.screen), 0) << "the player has already seen this result";
        }
}

TEST(StorePurchases, PurchasesApprovedInTheShopAreShownInOrder) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    OpenShop({.source = "Test"});
    game.Run(2s);
    for (const char* const offer : {"vuvo_80", "vuvo_500"}) {
        PressAway(game);
        game.Run(1s);
        game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
        BuyForMoneyAsync("com.vettle.vuvo_80", SmallVuvoPack(offer));
        game.RunUntil([&] { return game.Shows<ErrorPopUp>(); }, 5s);
    }
    int shown = 0;
    const Subscription opened =
        Services().ui.onWindowOpen.Listen([&](UIId id) { shown += id == UIId::ScrollRewardsSolidWindow; });
    game.device->store.Approve();
    game.Run(2s);
    EXPECT_EQ(shown, 1);
    EXPECT_FALSE(game.Shows<ErrorPopUp>()) << "no payment is pending any more";
    EXPECT_TRUE(Services().news.HasNews()) << "the second purchase must wait";
    for (int look = 0; look < 20; ++look) {
        PressAway(game);
        game.Run(500ms);
    }
    EXPECT_EQ(shown, 2);
    EXPECT_FALSE(Services().news.HasNews());
}

// The player is already looking at another purchase.
TEST(StorePurchases, PurchaseWaitsForAnOpenRewardScreen) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
    BuyForMoneyAsync("com.vettle.season_premium", Premium(0, 0));
    game.RunUntil([&] { return game.Shows<ErrorPopUp>(); }, 5s);
    PressAway(game);
    game.Run(1s);
    game.device->store.nextAnswer = StoreAnswer::Paid;
    BuyForMoneyAsync("com.vettle.vuvo_80", SmallVuvoPack());
    game.RunUntil([&] { return game.engine.stage.FindActive("ScrollRewardsSolidWindow") != nullptr; }, 5s);
    game.device->store.Approve();
    game.SetFault("loss:+ConnectionLost*1");
    EXPECT_EQ(CountShown(game, "EventInfoPopup"), 1);
    EXPECT_FALSE(Services().news.HasNews());
}

TEST(StorePurchases, NextMessageWaitsForTheRewardsOfAFund) {
    struct Case {
        const char* name;
        bool isInShop;
        bool isFundLate; // false: only the subscription is approved late
    };
    for (const Case& c :
         {Case{"both approved in the workshop", false, true}, Case{"both approved in the shop", true, true},
          Case{"the subscription approved in the shop over the rewards", true, false}}) {
        SCOPED_TRACE(c.name);
        GameHost game{{.files = UnlockedPlayer()}};
        EnterWorkshop(game);
        if (c.isInShop) OpenShop({.source = "Test"});
        Store& store = game.device->store;
        const auto buy = [&](const char* product, Poly<BackendPurchaseContent> content, bool isLate) {
            store.nextAnswer = isLate ? StoreAnswer::WaitsForApproval : StoreAnswer::Paid;
            BuyForMoneyAsync(product, std::move(content));
            if (isLate) game.Tap("ErrorPopUp/closeButton");
            game.Run(1s);
        };
        const auto buyFund = [&] {
            buy("com.vettle.growth_saga_1", Poly<BackendPurchaseContent>(GrowthFundPurchaseContent("saga_1", {})),
                c.isFundLate);
        };
        if (c.isFundLate) buyFund();
        buy("com.vettle.subscription_month",
            Poly<BackendPurchaseContent>(MonthlySubscriptionPurchaseContent("workshop_pass")), true);
        c.isFundLate ? store.Approve() : buyFund();
        game.Tap("GrowthFundPurchaseCompletedPopup/nextButton");
        game.Run(2s);
        store.Approve();
        game.Run(2s);
        const auto isShown = [&](const char* screen) { return game.engine.stage.FindActive(screen) != nullptr; };
        EXPECT_TRUE(isShown("ScrollRewardsSolidWindow") || isShown("NewModuleRewardWindow")) << game.Tree();
        EXPECT_FALSE(isShown("MonthlySubscriptionPurchasePopup"));
        EXPECT_EQ(CountShown(game, "MonthlySubscriptionPurchasePopup"), 1);
        EXPECT_FALSE(Services().news.HasNews());
    }
}

TEST(StorePurchases, ExpiredEventRewardIsNotShown) {
    MemoryFiles files;
    {
        GameHost game{{.files = UnlockedPlayer()}};
        EnterWorkshop(game);
        Services().news.AddGift("shop", {BossFightTicketReward(6, "long_gone")});
        files = FilesOf(game);
    }
    GameHost game{{.files = files}};
    game.Run(4s);
    EXPECT_FALSE(game.Shows<ScrollRewardsSolidWindow>());
    EXPECT_FALSE(Services().news.HasNews()); // and it must not appear later
}

TEST(StorePurchases, ExpiredSubscriptionIsNotShown) {
    const UtcTime today = std::chrono::sys_days(std::chrono::January / 8 / 2026) + 12h;
    Buyer buyer{UnlockedPlayer(), today};
    buyer.TheStore().confirmPurchase = nullptr;
    BuyForMoneyAsync("com.vettle.subscription_month",
                     Poly<BackendPurchaseContent>(MonthlySubscriptionPurchaseContent("workshop_pass")));
    buyer.host->RunUntil([&] { return !buyer.TheStore().Unfinished().IsEmpty(); }, 5s);
    buyer.Pass(10);
    buyer.Start(FilesOfKilled(*buyer.host), today + 24h * 40);
    EXPECT_TRUE(Services().news.HasNews());
    EXPECT_EQ(CountShown(*buyer.host, "MonthlySubscriptionPurchasePopup"), 0);
    EXPECT_FALSE(Services().news.HasNews());
}

} // namespace
} // namespace vettle
