// Presses random buttons in the shop, while offers end, the store gives any answer, the connection is lost and the game
// is killed. Purchase messages and price lists must explain every balance of the player.
#include "App/GameHost.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Audio.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Offers/OfferInGroup.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "SharedCode/Shop/ShopActions.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/RandomFinger.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using enum CurrenciesType;

constexpr int kDefaultPresses = 150;
constexpr std::array kWatched{Vuvo, Vettle, PrintKey, ScrapDust, Didivar};
constexpr std::array kSections{"Bundles",    "ModuleFactory",       "Currency",      "FirstIAPBonus",
                               "GrowthFund", "MonthlySubscription", "RollingOffers", "SecretSection"};
using Balances = std::array<std::int64_t, kWatched.size()>;

struct BuyerTest : testing::Test {
    BuyerTest() { Start(UnlockedPlayer(), UtcTime(std::chrono::sys_days(std::chrono::year(2026) / 1 / 6)) + 9h); }

    // --- The expected balance

    const PlayerModel& Player() { return host->backend.Player(); }
    const SharedGameConfig& Config() { return Player().Config(); }
    Balances Now() {
        Balances now{};
        for (std::size_t i = 0; i < now.size(); ++i) now[i] = Player().Currencies().GetAmount(kWatched[i]);
        return now;
    }
    void Count(const Poly<MetaResourceBase>& resource, std::int64_t change) {
        const auto* const currency = resource.As<CurrencyMetaResource>();
        for (std::size_t i = 0; i < expected.size(); ++i)
            if (currency && currency->type == kWatched[i]) expected[i] += change;
        possible.insert(expected);
    }
    void Pay(const MetaResourcePrice& price) { Count(price.resource, -std::int64_t{price.amount}); }
    template <class Reward> void Receive(const List<Poly<Reward>>& rewards) {
        for (const auto& reward : rewards)
            if (const auto* const currency = reward.template As<CurrencyReward>())
                Count(CurrencyMetaResource(currency->type), currency->amount);
    }

    void Explain(const SoftOfferPurchasedMessage& bought) {
        Pay(*Config().offers[bought.offerId].metaResourcePrice);
        Receive(bought.grantedRewards);
    }
    void Explain(const RollingOfferPurchasedMessage& bought) {
        const auto* const chain = Player().FindEvent<RollingOffersEventModel>(bought.eventId);
        Pay(*chain->GetOffer(bought.offerIndex)->ResourcePrice());
        Receive(bought.grantedRewards);
    }
    void Explain(const PurchaseGrantedMessage& bought) {
        EXPECT_TRUE(granted.insert(bought.transactionId).second) << "granted twice: " << bought.transactionId.String();
        const Balances now = expected;
        for (const Balances& earlier : std::set(possible)) { // the server may have granted it before this message
            expected = earlier;
            Receive(bought.rewards);
        }
        expected = now;
        Receive(bought.rewards);
    }
    void Explain(const ChestsRewardCompletedMessage& drop) {
        const GachaChestsConfig& chest = *Config().gachaChestsConfig;
        const bool isGift = std::exchange(lastGift, Player().GachaChests().lastGiftClaimTime) != lastGift;
        if (!isGift)
            Pay(drop.dropType == GachaChestDropType::DropX1 ? *chest.gachaChestX1Price : *chest.gachaChestX2Price);
        Receive(drop.rewards);
    }
    void Explain(const TLEChestDropCompletedMessage& drop) { Receive(drop.rewards); }
    void Explain(const GrowthFundMilestonesClaimedMessage& claimed) { Receive(claimed.grantedRewards); }
    void Explain(const MonthlySubscriptionDayClaimedMessage& claimed) { Receive(claimed.dailyRewards); }
    void Explain(const AnalyticsEventMessage& message) { // counts currency from other features
        const auto* const change = message.event.As<PlayerEventEconomyTransaction>();
        constexpr std::array kShopSources{"hc_exchange", "free",        "iap",          "gacha_standard",
                                          "gacha_tle",   "growth_fund", "monthly_pass", "first_iap_bonus"};
        const bool isOfAnEvent =
            change && (change->sourceExtraInfo == "boss_fight" || change->location == "season_pass");
        if (!change || (HasItem(kShopSources, change->source.String()) && !isOfAnEvent)) return;
        const int sign = change->direction == TransactionDirection::Income ? 1 : -1;
        for (const CurrenciesType type : kWatched)
            if (change->itemId == ToName(type)) Count(CurrencyMetaResource(type), sign * change->amount.value_or(0));
    }
    void Explain(const ResourceConvertedMessage& converted) {
        Count(converted.received, converted.amount);
        for (const ResourceConversionConfig& row : Config().resourceConversions)
            if (*row.received == *converted.received)
                return Count(row.spent, -std::int64_t{row.rate} * converted.amount);
        const auto* const key = converted.received.As<TLEChestKeyMetaResource>();
        for (const TLEChestEventModel* chest : EventsOf<TLEChestEventModel>(Player()))
            if (key && chest->EventContent()->keyId == key->keyId)
                return Count(CurrencyMetaResource(Vuvo), -chest->GetBuyPriceInVuvo(converted.amount));
    }
    template <class... Message> void ListenTo() {
        (subscriptions.push_back(Services().hub.Listen<Message>([this](const Message& message) { Explain(message); })),
         ...);
    }

    // --- The player's actions

    void Start(MemoryFiles files, UtcTime date) {
        host = std::make_unique<GameHost>(GameOptions{.files = std::move(files), .date = date});
        subscriptions.push_back(host->backend.Connection().started.Listen([this] { OnSessionStarted(); }));
        host->RunUntil([&] { return Loop::Current().services != nullptr; }, 10s);
        ListenTo<SoftOfferPurchasedMessage, RollingOfferPurchasedMessage, PurchaseGrantedMessage,
                 ChestsRewardCompletedMessage, TLEChestDropCompletedMessage, GrowthFundMilestonesClaimedMessage,
                 MonthlySubscriptionDayClaimedMessage, AnalyticsEventMessage, ResourceConvertedMessage>();
    }
    // The server has granted the purchase, but the game ended before the message about it.
    void CountAsGranted(const StorePurchase& purchase) {
        const std::set<Balances> before = possible;
        const auto isIt = [&](const StoreProductId& product) { return product.AsText() == purchase.product; };
        for (const Balances& balances : before) {
            expected = balances;
            for (const ShopOfferInfo& offer : Config().offers)
                if (offer.storeProduct && isIt(offer.storeProduct->productId)) Receive(offer.rewards);
            for (const MonthlySubscriptionConfig& subscription : Config().monthlySubscriptionConfigs)
                if (isIt(subscription.priceProductId)) Receive(subscription.instantReward);
        }
        expected = Now();
        if (possible.contains(expected)) granted.insert(purchase.transaction);
    }
    // The last moments may be lost, including purchases and their prices.
    void OnSessionStarted() {
        expected = Now();
        lastGift = Player().GachaChests().lastGiftClaimTime;
        for (const StorePurchase& purchase : host->device->store.Unfinished())
            if (purchase.isPaid && !possible.contains(expected)) CountAsGranted(purchase);
        if (!possible.empty()) EXPECT_THAT(possible, testing::Contains(expected)) << actions;
        possible = {expected};
    }
    void Kill() {
        const MemoryFiles left = FilesOfKilled(*host);
        const UtcTime now = host->device->clock.UtcNow();
        subscriptions.clear();
        host.reset();
        Start(left, now + Any(3) * Any(30 * 3600) * 1s);
    }

    void TapRarestButton() { // the button with the fewest presses so far
        std::vector<Button*> buttons = ButtonsOverWorkshop(*host);
        if (buttons.empty()) return host->engine.input.PressKey(Key::Back);
        const auto costs = [](const Button* button) { // also true for buttons that give something
            return std::ranges::any_of(std::array{"buy", "drop", "free", "claim", "craft", "convert", "confirm"},
                                       [&](const char* start) { return button->name.starts_with(start); });
        };
        if (Any(2) && std::ranges::any_of(buttons, costs)) std::erase_if(buttons, std::not_fn(costs));
        const Button& button = *finger.RarestOf(std::move(buttons));
        actions += button.Parent()->name + "/" + button.name + " ";
        host->Tap(button);
    }
    void Step() {
        Store& store = host->device->store;
        if (Any(2)) store.nextAnswer = Any(3) ? StoreAnswer::Paid : ValuesOf<StoreAnswer>()[Any(6)];
        switch (Any(50)) {
        case 0: actions += "killed "; return Kill();
        case 1: actions += "lost "; return host->SetFault("loss:+ConnectionLost*1");
        case 2: return host->SetFault(Any(2) ? "late:700" : "-late");
        case 3: return store.Approve();
        case 4: return host->Run(20s);
        case 5: return host->engine.input.PressKey(Key::Back);
        case 6: { // an asset can't be loaded until the game restarts or the fault is removed
            constexpr std::array kAssets{"ShopGroupContentTabs", "ShopOfferView", "Shop/Offers/Bundle",
                                         "ChestGroupContent"};
            const char* const asset = kAssets.at(Any(kAssets.size()));
            actions += Format("{0} fails ", asset);
            return host->engine.catalogue.SimulateFault(asset, {.fails = Any(3) > 0});
        }
        default: break;
        }
        const bool isElsewhere =
            (Services().ui.GetOpenedWindowsCount() == 0 && !Services().popups.HasActivePopup()) || Any(30) == 0;
        if (!isElsewhere || !host->backend.Connection().IsConnected()) return TapRarestButton();
        actions += "shop ";
        OpenShop({.source = "Test", .sectionId = kSections.at(Any(kSections.size()))});
    }

    int Any(std::size_t count) { return finger.Any(static_cast<int>(count)); }

    RandomFinger finger{GetTestOption("VETTLE_PRESSES", kDefaultPresses)};
    std::unique_ptr<GameHost> host;
    std::vector<Subscription> subscriptions;
    Balances expected{};
    std::set<Balances> possible; // all balances of this session; the next session may start with any of them
    std::set<Text> granted;
    EpochTime lastGift;
    std::string actions; // for the failure message
};

// VETTLE_PRESSES=10000 takes two minutes. The number is also the seed, so 10001 plays differently.
TEST_F(BuyerTest, EveryBalanceCanBeExplained) {
    const int steps = GetTestOption("VETTLE_PRESSES", kDefaultPresses);
    CapturedLog log;
    for (int step = 0; step < steps; ++step) {
        Step();
        host->Run(Any(400) * 1ms);
        if (!possible.empty()) EXPECT_EQ(Now(), expected);
        ExpectNoExceptions(log);
        if (HasFailure()) {
            FAIL() << "step " << step << ": "
                   << actions.substr(actions.size() - std::min<std::size_t>(actions.size(), 900)) << "\n"
                   << host->Tree();
        }
    }
    Kill(); // this approves the payments that are waiting
    EnterWorkshop(*host);
    host->Run(20s);
    EXPECT_EQ(Now(), expected);
    EXPECT_TRUE(host->device->store.Unfinished().IsEmpty());
    EXPECT_TRUE(Services().input.GetInputState());
    EXPECT_TRUE(Services().audio.GetMusicSource()->IsPlaying());
}

} // namespace
} // namespace vettle
