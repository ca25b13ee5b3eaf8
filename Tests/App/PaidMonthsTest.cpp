// A player visits four times a day for two months, is away for one week, and buys everything once.
#include "App/GameHost.h"
#include "Features/FirstIAPBonus/FirstIAPBonusScreens.h"
#include "Features/MonthlySubscription/MonthlySubscriptionCalendar.h"
#include "Features/Offers/OfferPopUp.h"
#include "Features/RollingOffers/RollingOffersScreens.h"
#include "Features/Shop/ShopWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "SharedCode/Shop/ShopActions.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Offers/PriceButton.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct PaidMonths : testing::Test {
    struct Entry { // the sums for one kind of purchase
        int times = 0;
        double dollars = 0;
        int vuvoPaid = 0, vuvo = 0, vettle = 0, keys = 0, others = 0;
    };

    const PlayerModel& Player() { return game->backend.Player(); }
    Entry& Enter(const std::string& name, const List<Poly<PlayerReward>>& got,
                 const MetaResourcePrice* price = nullptr) {
        Entry& entry = book[name];
        ++entry.times;
        const auto* const paid = price ? price->resource.As<CurrencyMetaResource>() : nullptr;
        if (paid && paid->type == CurrenciesType::Vuvo) entry.vuvoPaid += price->amount;
        for (const Poly<PlayerReward>& reward : got) {
            const auto* const currency = reward.As<CurrencyReward>();
            const auto is = [&](CurrenciesType type) { return currency && currency->type == type; };
            if (is(CurrenciesType::Vuvo))
                entry.vuvo += currency->amount;
            else if (is(CurrenciesType::Vettle))
                entry.vettle += currency->amount;
            else if (is(CurrenciesType::PrintKey))
                entry.keys += currency->amount;
            else
                ++entry.others;
        }
        return entry;
    }
    void Listen() {
        GameServices& services = Services();
        subscriptions.push_back(services.iap.onPurchased.Listen([this](const StorePurchased& bought) {
            const StoreProduct* const product = Services().iap.TryGetStoreProductInfo(bought.product);
            Enter(bought.product.String(), bought.granted).dollars += std::stod(ToText(product->reportPrice));
        }));
        subscriptions.push_back(services.hub.Listen<SoftOfferPurchasedMessage>([this](const auto& bought) {
            Enter(bought.offerId.String(), bought.grantedRewards,
                  &*Player().Config().offers[bought.offerId].metaResourcePrice);
        }));
        subscriptions.push_back(services.hub.Listen<RollingOfferPurchasedMessage>([this](const auto& bought) {
            const auto* const chain = Player().FindEvent<RollingOffersEventModel>(bought.eventId);
            Enter("chains", bought.grantedRewards, chain->GetOffer(bought.offerIndex)->ResourcePrice());
        }));
        subscriptions.push_back(services.hub.Listen<MonthlySubscriptionDayClaimedMessage>(
            [this](const auto& claimed) { Enter("days of the contract", claimed.dailyRewards); }));
        subscriptions.push_back(services.hub.Listen<GrowthFundMilestonesClaimedMessage>([this](const auto& claimed) {
            Enter("milestones of " + claimed.fundId.String(), claimed.grantedRewards);
        }));
    }

    // Closes everything that opens by itself, and counts the promotions.
    void ClosePromotions() {
        for (int second = 0; second < 12; ++second) {
            game->Run(1s);
            const char* const shown = game->Shows<OfferPopUp>()                    ? "an offer"
                                      : game->Shows<RollingOffersPromoPopup>()     ? "a chain"
                                      : game->Shows<FirstIAPBonusPromoPopupView>() ? "the bonus"
                                                                                   : nullptr;
            if (shown) {
                ++opened[shown];
                ++openedToday;
                game->Tap("closeButton");
            } else if (!Services().ui.IsTopWindow(UIId::WorkshopHUD)) {
                Services().ui.CloseTopWindow();
            } else if (game->Shows<PopupView>()) {
                (void)PressAway(*game);
            }
        }
    }

    void WinALevel() {
        CampaignLevelTerms terms;
        constexpr std::array kSectors{MapSectorType::Junkyard, MapSectorType::GarageSales, MapSectorType::Downtown};
        terms.sectorType = kSectors.at(static_cast<std::size_t>(won / 12 % 3));
        terms.difficulty = static_cast<LevelDifficulty>(won / 36 % 3);
        terms.levelIndex = won % 12 + 1;
        const List<ModuleTemplateId> skeletons{"skeleton_dd_rare"};
        (void)game->backend.ExecuteAction(StartPveBattleAction(terms, skeletons));
        (void)game->backend.ExecuteAction(FinishPveBattleAction(true, SagaActiveBattle::MaxStars));
        ++won; // all 108 levels are won after 24 days; then they start again
    }

    bool IsWanted(const Button& button) {
        if (!button.IsActive() || !button.CanBePressed() || !button.FindAbove<ShopWindow>()) return false;
        if (const auto* const day = dynamic_cast<const MonthlySubscriptionDailyRewardCard*>(&button))
            return day->State() == MonthlySubscriptionDayState::ReadyToClaim;
        // an empty text: the fund has to be bought first
        if (button.name == "claimButton") return !button.text->empty();
        if (button.name.starts_with("Tab_")) return bought.insert(Format("{0} {1}", button.name, won)).second;
        const auto* const price = dynamic_cast<const PriceButton*>(&button);
        if (!price || price->State() == PriceState::Unaffordable) return false;
        return price->State() == PriceState::Free || bought.insert(Name(button)).second;
    }
    std::string Name(const Button& button) {
        std::string name = button.Parent()->name + "/" + button.name;
        if (button.Parent()->name == "fund") name += game->Text("fund/titleText");
        if (button.FindAbove<RollingOffersContent>()) // a chain can be bought again each time it returns
            for (const auto* chain : EventsOf<RollingOffersEventModel>(Player())) name += ToText(chain->id);
        return name;
    }
    void Shop() {
        for (const char* section : {"Bundles", "Currency", "ModuleFactory", "FirstIAPBonus", "MonthlySubscription",
                                    "GrowthFund", "RollingOffers", "SecretSection"}) {
            OpenShop({.source = "Test", .sectionId = section});
            game->Run(1s);
            for (int press = 0; press < 12; ++press) {
                std::vector<Button*> buttons = game->engine.stage.Root().FindAllBelow<Button>();
                std::ranges::stable_partition(buttons,
                                              [](Button* button) { return !button->name.starts_with("Tab_"); });
                const auto wanted = std::ranges::find_if(buttons, [&](Button* button) { return IsWanted(*button); });
                if (wanted == buttons.end()) break;
                game->device->store.nextAnswer = StoreAnswer::Paid;
                (*wanted)->Click();
                game->Run(1s);
                for (int i = 0; i < 60 && !Services().ui.IsTopWindow(UIId::ShopWindow); ++i) {
                    Services().ui.CloseTopWindow();
                    game->Run(300ms);
                }
                Services().popups.TerminateAll();
                game->Run(500ms);
            }
        }
        Services().ui.CloseTopWindow();
        game->Run(1s);
    }

    std::unique_ptr<GameHost> game;
    std::vector<Subscription> subscriptions;
    std::map<std::string, Entry> book;
    std::map<std::string, int> opened;
    std::set<std::string> bought;
    int openedToday = 0, won = 12;
};

// VETTLE_DAYS=60 plays the two months, which takes some minutes.
TEST_F(PaidMonths, EachPurchaseIsPaidAndDeliveredOnce) {
    const int days = GetTestOption("VETTLE_DAYS", 1);
    MemoryFiles files = UnlockedPlayer();
    const UtcTime start(std::chrono::sys_days(std::chrono::year(2026) / 1 / 6));
    for (int day = 0; day < days; ++day) {
        if (day >= 20 && day < 27) continue; // the week of absence
        openedToday = 0;
        for (const std::chrono::hours hour : {7h, 12h, 18h, 22h}) {
            game.reset();
            game =
                std::make_unique<GameHost>(GameOptions{.files = files, .date = start + std::chrono::days(day) + hour});
            game->RunUntil([&] { return game->Shows<WorkshopHUD>(); }, 30s);
            Listen();
            WinALevel();
            ClosePromotions();
            Shop();
            files = FilesOf(*game);
            subscriptions.clear();
            if (HasFailure()) FAIL() << "day " << day << "\n" << game->Tree();
        }
        EXPECT_LE(openedToday, 2) << "day " << day;
    }
    const PlayerModel& player = Player();
    std::printf("%-34s %5s %8s %9s %6s %7s %5s %7s\n", "", "times", "dollars", "Vuvo paid", "Vuvo", "Vettle", "keys",
                "others");
    for (const auto& [name, entry] : book)
        std::printf("%-34s %5d %8.2f %9d %6d %7d %5d %7d\n", name.c_str(), entry.times, entry.dollars, entry.vuvoPaid,
                    entry.vuvo, entry.vettle, entry.keys, entry.others);
    for (const auto& [name, times] : opened) std::printf("%s opened by itself %d times\n", name.c_str(), times);

    EXPECT_EQ(book["com.vettle.subscription_month"].times, 1);
    EXPECT_EQ(book["days of the contract"].times, std::min(days, 30))
        << "every day is paid once, including the days of absence";
    for (const char* fund : {"saga_1", "saga_2", "tower_1"}) {
        const GrowthFundConfig& config = player.Config().growthFunds[GrowthFundId(fund)];
        const int progress = config.mode->GetProgress(player);
        int reached = 0, vuvo = 0;
        for (const auto& milestone : player.Config().growthFundMilestones[GrowthFundMilestonesId(fund)].milestones)
            if (milestone->requirement <= progress) {
                ++reached;
                vuvo += AmountIn(milestone->rewards, CurrenciesType::Vuvo);
            }
        if (fund == std::string_view("saga_1")) {
            EXPECT_GT(vuvo, 0) << "the rewards for stars won before the purchase";
            EXPECT_EQ(book["milestones of saga_1"].vuvo, vuvo);
        }
        std::printf("%s: %d of its milestones reached\n", fund, reached);
    }
}

} // namespace
} // namespace vettle
