#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "Features/LiveEvents/TLEChestEvent.h"
#include "Features/Shop/Chests/ChestOpening.h"
#include "Features/Shop/ShopOfferGroup.h"
#include "Features/Shop/ShopWindow.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Input.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Offers/OfferInGroup.h"
#include "Services/Offers/OfferService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/Shop/ShopService.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Shop/ShopActions.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Support/AreApart.h"
#include "Tests/Support/Writable.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/Offers/PriceButton.h"
#include "UI/Offers/ShopOfferView.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/RewardChanceList.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Shortage/NotEnoughResourcesPopup.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;

// after the test players were created
constexpr UtcTime kAfterPlayersWereCreated = std::chrono::sys_days(std::chrono::January / 8 / 2026);

struct ShopTest : Test {
    ShopTest() : game({.files = UnlockedPlayer()}) {
        EnterWorkshop(game);
        OpenShop({.source = "Test", .sectionId = "Currency"});
        game.Run(2s);
    }
    const PlayerModel& Player() { return game.backend.Player(); }
    int Amount(CurrenciesType type) { return Player().Currencies().GetAmount(type); }
    const ShopOfferInfo& VettlePack() { return Player().Config().offers["vettle_1000"]; } // 1000 Vettle for some Vuvo

    GameHost game;
};

TEST_F(ShopTest, CurrencyPackIsPaidWithAnotherCurrency) {
    Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000)});
    const int vuvo = Amount(CurrenciesType::Vuvo), vettle = Amount(CurrenciesType::Vettle);
    game.Tap("Offer_vettle_1000/buyButton");
    game.Run(1s);
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), vuvo - VettlePack().metaResourcePrice->amount);
    EXPECT_EQ(Amount(CurrenciesType::Vettle), vettle + AmountIn(VettlePack().rewards, CurrenciesType::Vettle));
    EXPECT_TRUE(game.Shows<ScrollRewardsSolidWindow>());
}

TEST_F(ShopTest, CurrencySectionShowsTheBalanceOfAllThatItSells) {
    const auto& bar = *game.Get("ShopWindow/uiCurrencyComponent").Find<UICurrencyComponent>();
    for (const ShopOfferView* card : game.Find<ShopWindow>()->FindAllBelow<ShopOfferView>())
        for (const Poly<PlayerReward>& reward : card->Offer().offer->rewards)
            EXPECT_TRUE(bar.IsActive(reward.As<CurrencyReward>()->type)) << card->name;
}

TEST_F(ShopTest, LargePurchaseNeedsAConfirmation) {
    const int price = VettlePack().metaResourcePrice->amount, all = price + price / 2;
    (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, all, true);
    game.Run(200ms);
    game.Tap("Offer_vettle_1000/buyButton");
    game.Tap("ModalChoicePopup/rejectButton");
    game.Run(1s);
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), all);
    game.Tap("Offer_vettle_1000/buyButton");
    game.SetFault("new-config*1"); // closes the question, because the price may have changed
    game.SetFault("loss:+ConnectionLost*1");
    game.Run(2s);
    const auto& card = dynamic_cast<ShopOfferView&>(game.Get("Offer_vettle_1000"));
    EXPECT_EQ(card.Offer().offer, &VettlePack()) << "the shop shows the old tables";
    game.Tap("Offer_vettle_1000/buyButton");
    game.Tap("ModalChoicePopup/confirmButton");
    game.Run(1s);
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), all - price);
    EXPECT_TRUE(game.Shows<ScrollRewardsSolidWindow>());
}

TEST_F(ShopTest, PriceOfMissingKeysIsExplainedAsAPrice) {
    (void)Services().currencies.UpdateAmount(CurrenciesType::PrintKey, ItemType::Cheat, 0, true);
    for (const char* const button : {"Section_ModuleFactory", "ChestGroupContent/dropX10", "fromCurrency"}) {
        game.Tap(button);
        game.Run(1s);
    }
    EXPECT_TRUE(game.Text("ItemInfoPopupView/description").starts_with("This costs you "));
}

TEST_F(ShopTest, TooExpensiveOfferOpensTheMissingCurrency) {
    (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat,
                                             VettlePack().metaResourcePrice->amount / 4, true);
    game.Run(200ms);
    const int vettle = Amount(CurrenciesType::Vettle);
    game.Tap("Offer_vettle_1000/buyButton");
    game.Run(1s);
    EXPECT_TRUE(game.Shows<NotEnoughResourcesPopup>());
    EXPECT_EQ(Amount(CurrenciesType::Vettle), vettle);
    const int vuvo = Amount(CurrenciesType::Vuvo);
    for (const char* const answer : {"rejectButton", "confirmButton"}) {
        EXPECT_EQ(Amount(CurrenciesType::Vuvo), vuvo);
        game.Tap("NotEnoughResourcesPopup/buyButton");
        game.Tap(std::string("ModalChoicePopup/") + answer);
        game.Run(1s);
    }
    EXPECT_GT(Amount(CurrenciesType::Vuvo), vuvo);
}

TEST_F(ShopTest, ChestCanBeOpenedAgainFromItsRewards) {
    const int price = Player().Config().gachaChestsConfig->gachaChestX2Price->amount;
    Grant(game, {CurrencyReward(CurrenciesType::PrintKey, 2 * price)});
    game.Tap("Section_ModuleFactory");
    const int keys = Amount(CurrenciesType::PrintKey);
    game.Tap("ChestGroupContent/dropX10");
    game.Run(500ms);
    EXPECT_EQ(Amount(CurrenciesType::PrintKey), keys - price);
    ASSERT_TRUE(game.Shows<GachaChestsOpeningScene>());
    game.TapAt({500, 500}); // skips the animation
    game.RunUntil([&] { return !game.Shows<GachaChestsOpeningScene>(); }, 5s);
    game.RunUntil(
        [&] {
            if (!game.Shows<ScrollRewardsSolidWindow>()) Services().ui.CloseTopWindow();
            game.Run(500ms);
            return game.Shows<ScrollRewardsSolidWindow>();
        },
        60s);
    game.Tap("ScrollRewardsSolidWindow/craftButton");
    game.Run(2s);
    EXPECT_EQ(Amount(CurrenciesType::PrintKey), keys - 2 * price) << "the second drop costs the same";
    EXPECT_TRUE(game.Shows<GachaChestsOpeningScene>());
    EXPECT_TRUE(Services().input.GetInputState());
}

struct PoorShopTest : ShopTest {
    PoorShopTest() {
        for (const CurrenciesType type : {CurrenciesType::PrintKey, CurrenciesType::Vuvo})
            (void)Services().currencies.UpdateAmount(type, ItemType::Cheat, 0, true);
    }
    // Presses a button above the rewards of a chest, and pays for the missing keys with missing Vuvo.
    Task<> AskForKeys(const std::string& button) {
        const Task<> rewards = ShowRewardScreensAsync({CurrencyReward(CurrenciesType::Vettle, 1)},
                                                      {.isSolidFullScreen = true, .chest = ChestDrop{}});
        game.Tap("ScrollRewardsSolidWindow/" + button);
        game.Tap("NotEnoughConversionPopupView/convertButton");
        return rewards;
    }
};

TEST_F(PoorShopTest, LatePaymentIsSeenBeforeTheShop) {
    AskForKeys("craftButton");
    ShowRewardScreensAsync({CurrencyReward(CurrenciesType::Vuvo, 80)}, {.isPurchase = true});
    game.Run(1s);
    game.Tap("NotEnoughResourcesPopup/redirectButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("ScrollRewardsSolidWindow/amount"), "80");
    game.engine.input.PressKey(Key::Back);
    game.Run(1s);
    EXPECT_TRUE(Services().ui.IsTopWindow(UIId::ShopWindow));
}

TEST_F(PoorShopTest, RewardsOfAChestMakeRoomForTheShop) {
    for (const char* const button : {"craftButton", "currencyComponent/buyButton"}) {
        AskForKeys(button);
        game.Tap("NotEnoughResourcesPopup/redirectButton");
        game.Run(1s);
        EXPECT_TRUE(Services().ui.IsTopWindow(UIId::ShopWindow)) << button;
    }
}

TEST_F(PoorShopTest, ChestsOpenAfterTheRewardsOfALatePayment) {
    (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, 500, true);
    game.Tap("Section_ModuleFactory");
    game.Tap("ChestGroupContent/dropX10");
    ShowRewardScreensAsync({CurrencyReward(CurrenciesType::Vuvo, 80)}, {.isPurchase = true});
    game.Run(1s);
    game.Tap("NotEnoughConversionPopupView/convertButton");
    game.Run(1s);
    game.engine.input.PressKey(Key::Back);
    game.Run(1s);
    EXPECT_TRUE(game.Shows<GachaChestsOpeningScene>());
    EXPECT_FALSE(game.Shows<ScrollRewardsSolidWindow>()) << "the opening would cover it for ever";
}

TEST_F(PoorShopTest, PurchaseAppearsAboveTheRewardsOfAChest) {
    const Task<> rewards = AskForKeys("craftButton");
    game.Tap("NotEnoughResourcesPopup/Offer_vuvo_500/buyButton");
    game.Tap("ModalChoicePopup/confirmButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("ScrollRewardsSolidWindow/amount#2"), "500");
    game.engine.input.PressKey(Key::Back);
    game.Run(1s);
    EXPECT_FALSE(rewards.IsDone()) << "the player can go on from there";
}

// A chest of an event, from its first pop-up to the conversion of the remaining keys.
TEST(EventMachine, HasItsOwnKeysAndConvertsTheRest) {
    const Round round = NextRound("volcano_chest", kAfterPlayersWereCreated);
    int rate = 0; // how many standard keys the player gets for one of the event's keys
    MemoryFiles files = UnlockedPlayer();
    const auto look = [](GameHost& game, const char* popup) {
        game.RunUntil(
            [&] {
                const bool isThere = game.engine.stage.FindActive(popup);
                if (!isThere) (void)PressAway(game);
                return isThere;
            },
            60s);
        game.Run(1s);
        game.SavePicture(Format("build/Pictures/{0}.png", popup));
    };
    {
        GameHost game{{.files = files, .date = round.startsAt + 10h}};
        look(game, "TLEChestWelcomeAndEndSoonPopup");
        game.Tap("TLEChestWelcomeAndEndSoonPopup/goToFeatureButton");
        game.Run(2s);
        Grant(game, {TLEChestKeyReward(4, "volcano_key")});
        rate =
            EventsOf<TLEChestEventModel>(game.backend.Player()).front()->EventContent()->conversionRateToStandaloneKey;
        game.Run(1s);
        game.SavePicture("build/Pictures/TLEChestView.png");
        EXPECT_EQ(game.Text("tleChestView/widgets/0/powerContext"), Translate("module_text_power_alone"));
        game.Tap("tleChestView/dropX1");
        game.Run(1s);
        EXPECT_TRUE(game.Shows<GachaChestsOpeningScene>());
        Services().offers.onOffersRefreshed.Raise(true); // another offer has ended, which rebuilds the shop
        EXPECT_TRUE(game.engine.stage.FindActive("tleChestView")) << "the chest must stay open for another drop";
        files = FilesOf(game);
    }
    {
        GameHost game{{.files = files, .date = round.endsAt - 14h}};
        look(game, "TLEChestWelcomeAndEndSoonPopup");
        files = FilesOf(game);
    }
    GameHost game{{.files = files, .date = round.endsAt + 10h}};
    int converted = 0;
    game.RunUntil([] { return Loop::Current().services != nullptr; }, 10s);
    const Subscription keys = Services().hub.Listen<CurrencyUpdatedMessage>([&](const auto& updated) {
        if (updated.type == CurrenciesType::PrintKey) converted = updated.amount;
    });
    look(game, "TLEChestEndPopup");
    EXPECT_EQ(game.Text("fromItem/amount"), "3");
    EXPECT_EQ(game.Text("toItem/amount"), std::to_string(3 * rate));
    EXPECT_EQ(converted, 3 * rate);
}

TEST(EventMachine, HasNoBadgeBeforeItHasATab) {
    const UtcTime start = NextRound("volcano_chest", kAfterPlayersWereCreated).startsAt;
    for (const auto& [date, isOpen] : {std::pair(start - 10h, false), std::pair(start + 10h, true)}) {
        GameHost game{{.files = UnlockedPlayer(), .date = date}};
        EnterWorkshop(game);
        const auto& machines = Services().liveEvents.GetEventHandler<TLEChestEventHandler>();
        EXPECT_EQ(machines.GetActiveEvents().size(), 1u);
        EXPECT_EQ(machines.IsNotificationNeeded(), isOpen);
    }
}

// The game is killed twice while the pop-up is open. The keys must be converted only once.
TEST(EventMachine, ShowsItsLastPopupUntilThePlayerClosesIt) {
    const Round round = NextRound("volcano_chest", kAfterPlayersWereCreated);
    MemoryFiles files;
    {
        GameHost game{{.files = UnlockedPlayer(), .date = round.startsAt + 10h}};
        EnterWorkshop(game);
        Grant(game, {TLEChestKeyReward(3, "volcano_key")});
        files = FilesOf(game);
    }
    std::vector<std::string> texts;
    std::vector<int> printKeys;
    for (int life = 0; life < 4; ++life) {
        GameHost game{{.files = files, .date = round.endsAt + 10h}};
        const auto isShown = [&] { return game.engine.stage.FindActive("TLEChestEndPopup") != nullptr; };
        for (int look = 0; look < 100 && !isShown(); ++look) {
            game.Run(100ms);
            if (!isShown()) (void)PressAway(game);
        }
        game.Run(1s);
        if (isShown()) texts.push_back(game.Text("TLEChestEndPopup/description"));
        printKeys.push_back(Services().currencies.GetAmount(CurrenciesType::PrintKey));
        game.SavePicture(Format("build/Pictures/machine-farewell-{0}.png", life));
        if (life == 2) game.Tap("TLEChestEndPopup/goToShopButton");
        game.Run(1s);
        files = FilesOfKilled(game);
    }
    ASSERT_EQ(texts.size(), 3u);
    EXPECT_THAT(texts, Each(texts.front()));
    EXPECT_THAT(printKeys, Each(printKeys.front()));
}

// The event ends while the player looks at modules that were paid for in time.
TEST(EventMachine, ShowsItsEndAfterTheLastModule) {
    const UtcTime end = NextRound("volcano_chest", kAfterPlayersWereCreated).endsAt;
    GameHost game{{.files = UnlockedPlayer(), .date = end - 30s}};
    EnterWorkshop(game);
    Grant(game, {TLEChestKeyReward(13, "volcano_key")});
    OpenShop({.source = "Test", .sectionId = "ModuleFactory"});
    game.Run(2s);
    for (Node* const tab : game.engine.stage.FindActive("tabsPlace/content")->Children())
        if (tab->name.starts_with("Chest_")) game.Tap(*tab);
    game.Run(1s);
    while (UtcTime(game.device->clock.UtcNow()) < end - 2s) game.Run(100ms);
    game.Tap("tleChestView/dropX10");
    game.Run(5s);
    const auto isShown = [&] { return game.Shows<ErrorPopUp>(); };
    EXPECT_FALSE(isShown());
    EXPECT_TRUE(game.Shows<GachaChestsOpeningScene>() || !Services().ui.IsTopWindow(UIId::ShopWindow));
    for (int look = 0; look < 100 && !isShown(); ++look) {
        game.engine.input.PressKey(Key::Back);
        game.Run(500ms);
    }
    EXPECT_TRUE(isShown());
    EXPECT_TRUE(Services().ui.IsTopWindow(UIId::ShopWindow)) << game.Tree();
}

// Up to ten events can bring a machine at the same time.
TEST(EventMachine, IsInReachBesideManyOthers) {
    const UtcTime start = NextRound("volcano_chest", kAfterPlayersWereCreated).startsAt;
    GameHost game{{.files = UnlockedPlayer(), .date = start + 10h}};
    EnterWorkshop(game);
    OpenShop({.source = "Test", .sectionId = "ModuleFactory"});
    game.Run(2s);
    Node& row = *game.Get("StandaloneChest").Parent();
    for (const char* const other : {"third", "fourth", "fifth"}) Build<ShopOfferTab>(row, other);
    for (const Node* const tab : row.Children()) game.Tap(tab->name); // throws if a finger can't reach it
}

TEST_F(ShopTest, OffersStayInPlaceWhenTheGameConnectsAgain) {
    const auto position = [&] { return game.Get("contentRoot").Find<ScrollView>()->NormalizedPosition().y; };
    game.Drag("contentRoot", {0, 200});
    const float before = position();
    ASSERT_LT(before, 1);
    game.SetFault("loss:+ConnectionLost*1");
    game.Run(5s);
    EXPECT_FLOAT_EQ(position(), before);
}

TEST_F(ShopTest, EachTabOfTheChancesBeginsAtItsTop) {
    for (const char* const button : {"Section_ModuleFactory", "chestView/infoButton"}) game.Tap(button);
    game.Run(1s);
    ScrollView& items = *game.Find<RewardChanceList>();
    items.SetNormalizedPosition({0, 0});
    game.Tap("RewardsProbabilityPopupView/tabs/0");
    EXPECT_EQ(items.NormalizedPosition().y, 1);
}

// Players see these chances before they pay.
TEST_F(ShopTest, ChestsFollowTheirDisplayedChances) {
    PlayerModel player = Player();
    player.SetActiveConfig(Player().ActiveConfig());
    const auto modules = GetAvailableChestModules(player);
    const auto countAll = [&] {
        std::map<ModuleTemplateId, double> all;
        for (const ModuleSharedData* module : modules) {
            const BlueprintSaveData* const stack = player.Inventory().FindBlueprint(module->templateId);
            all[module->templateId] =
                (stack ? stack->count : 0) + (player.Inventory().IsModuleUnlocked(module->templateId) ? 1 : 0);
        }
        return all;
    };
    const auto before = countAll();
    constexpr int kDrops = 10'000;
    const GachaChestsConfig& printer = *player.Config().gachaChestsConfig;
    player.Currencies().AddCurrency(CurrenciesType::PrintKey, printer.gachaChestX2Price->amount * kDrops, player,
                                    {.source = "test"});
    for (int drop = 0; drop < kDrops; ++drop) {
        player.Tick();
        ASSERT_EQ(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX2).Execute(player, true),
                  PlatformResult::Success);
    }
    double weights = 0;
    for (const ModuleSharedData* module : modules) weights += module->chestsWeight;
    for (auto& [module, amount] : countAll()) {
        const double promised =
            player.Config().modulesConfig[module].chestsWeight / weights * kDrops * printer.gachaChestX2DropCount;
        const double printed = amount - before.at(module);
        EXPECT_NEAR(printed, promised, 5 * std::sqrt(promised) + 2) << module.String();
    }
}

// Every fiftieth drop is certainly legendary. All others follow the list of chances.
TEST(EventMachine, FollowsItsDisplayedChances) {
    GameHost game{
        {.files = UnlockedPlayer(), .date = NextRound("volcano_chest", kAfterPlayersWereCreated).startsAt + 10h}};
    EnterWorkshop(game);
    PlayerModel player = game.backend.Player();
    player.SetActiveConfig(game.backend.Player().ActiveConfig());
    TLEChestEventModel& machine = *EventsOf<TLEChestEventModel>(player).front();
    const auto& chances = machine.EventContent()->rewardsToDrop;
    const auto count = [&](const PlayerReward& reward) -> double {
        if (const auto* const currency = dynamic_cast<const CurrencyReward*>(&reward))
            return player.Currencies().GetAmount(currency->type) / currency->amount;
        const ModuleTemplateId& module = dynamic_cast<const BlueprintReward&>(reward).templateId;
        const BlueprintSaveData* const stack = player.Inventory().FindBlueprint(module);
        return (stack ? stack->count : 0) + (player.Inventory().IsModuleUnlocked(module) ? 1 : 0);
    };
    std::vector<double> before;
    double weights = 0, guaranteed = 0;
    for (const auto& chance : chances) {
        before.push_back(count(*chance->reward));
        weights += chance->weight;
        if (GetRarity(*chance->reward) == Rarity::Legendary) guaranteed += chance->weight;
    }
    constexpr int kDrops = 100'000;
    machine.keysAmount = kDrops;
    for (int drop = 0; drop < kDrops; drop += 10) {
        player.Tick();
        ASSERT_EQ(DropTLEGachaChestsRewardAction(GachaChestDropType::DropX2, machine.id).Execute(player, true),
                  PlatformResult::Success);
    }
    for (int i = 0; i < chances.Size(); ++i) {
        const bool isLegendary = GetRarity(*chances[i]->reward) == Rarity::Legendary;
        const double promised =
            kDrops * chances[i]->weight * (49.0 / 50 / weights + (isLegendary ? 1.0 / 50 / guaranteed : 0));
        EXPECT_NEAR(count(*chances[i]->reward) - before.at(static_cast<std::size_t>(i)), promised,
                    5 * std::sqrt(promised) + 2)
            << i;
    }
}

// The label shows the reward that a player gets only once. A card without labels shows the sum until the player has
// received that reward.
TEST(ShopOffers, ShowOneTimeRewardsSeparately) {
    const auto withBonus = [] {
        LoadedConfig config = LoadGameConfig();
        const auto& offers = dynamic_cast<const SharedGameConfig&>(*config.shared).offers;
        for (const char* id : {"vettle_1000", "daily_gift"}) {
            auto& rewards = Writable(offers[id]).rewards;
            rewards = {CurrencyReward(CurrenciesType::Vettle, 100),
                       OneTimeReward(id, CurrencyReward(CurrenciesType::Vettle, 40))};
        }
        return config;
    };
    GameHost game{{.files = UnlockedPlayer(), .loadConfig = withBonus}};
    EnterWorkshop(game);
    Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000)});
    const auto buy = [&](const char* offer) {
        game.Tap(Format("{0}/buyButton", offer));
        game.Run(1s);
        game.RunUntil([&] { return PressAway(game) || Services().ui.IsTopWindow(UIId::ShopWindow); }, 10s);
        game.Run(1s);
    };
    OpenShop({.source = "Test", .sectionId = "Currency"});
    game.Run(2s);
    const auto isBonusShown = [&] { return game.engine.stage.FindActive("Offer_vettle_1000/bonus") != nullptr; };
    EXPECT_EQ(game.Text("Offer_vettle_1000/amountText"), "100");
    EXPECT_TRUE(isBonusShown());
    buy("Offer_vettle_1000");
    EXPECT_EQ(game.Text("Offer_vettle_1000/amountText"), "100");
    EXPECT_FALSE(isBonusShown());
    OpenShop({.source = "Test", .sectionId = "Bundles"});
    game.Run(1s);
    EXPECT_THAT(game.Text("Offer_daily_gift/rewardsLine"), HasSubstr("140"));
    buy("Offer_daily_gift");
    EXPECT_THAT(game.Text("Offer_daily_gift/rewardsLine"), HasSubstr("100"));
    game.Tap("Offer_robot_set_moss/setInfoButton"); // the purchase has rebuilt this card, too
    game.Tap("ItemInfoPopupView/closeButton");
    game.Run(1s);
    EXPECT_FALSE(Services().popups.HasActivePopup());
}

// An offer may have several labels at once.
TEST(ShopOffers, HaveRoomForAllLabels) {
    GameHost game;
    for (const char* const card : {"ShopOfferView", "ShopOfferDynamicRewardView", "ShopOfferBundleSet",
                                   "RollingOfferCard", "Promo/Popups/Bundle"}) {
        const View& shown = Instantiate(Services().assetLoader.LoadNow<View>(card), game.Get("UI"));
        const std::vector<OfferSticker*> labels = shown.FindAllBelow<OfferSticker>();
        for (std::size_t i = 0; i < labels.size(); ++i)
            for (std::size_t j = 0; j < i; ++j)
                EXPECT_TRUE(AreApart(*labels[i], *labels[j]))
                    << card << ": " << labels[i]->name << " covers " << labels[j]->name;
    }
}

TEST(ShopOffers, AreVisibleAfterARedirect) {
    const auto withDust = [] {
        LoadedConfig config = LoadGameConfig();
        const auto& offers = dynamic_cast<const SharedGameConfig&>(*config.shared).offers;
        auto& dust = Writable(offers["print_keys_3"]);
        dust.rewards = {CurrencyReward(CurrenciesType::ScrapDust, 50)};
        dust.notEnoughResource = CurrencyMetaResource(CurrenciesType::ScrapDust);
        return config;
    };
    GameHost game{{.files = UnlockedPlayer(), .loadConfig = withDust}};
    EnterWorkshop(game);
    for (const auto& [missing, offer] : {std::pair(CurrenciesType::Battergy, "Offer_battergy_10"),
                                         std::pair(CurrenciesType::ScrapDust, "Offer_print_keys_3")}) {
        AskForMissingAsync(missing, game.backend.Player().Currencies().GetAmount(missing) + 5, "Test");
        game.Tap("NotEnoughResourcesPopup/redirectButton");
        game.Run(3s);
        EXPECT_TRUE(game.IsInReach(game.Get(Format("ShopWindow/{0}/buyButton", offer)))) << offer;
        OpenShop({.source = "Test", .sectionId = "Bundles"}); // so that the next redirect starts with an open shop
        game.Run(1s);
    }
    (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, 0, true);
    AskForMissingAsync(CurrenciesType::Battergy, 11, "Test");
    game.Tap("NotEnoughResourcesPopup/Offer_battergy_10/buyButton"); // opens another pop-up, because Vuvo is missing
    game.Run(1s);
    game.Tap("NotEnoughResourcesPopup/redirectButton");
    game.Run(3s);
    EXPECT_FALSE(game.Shows<NotEnoughResourcesPopup>()) << "both must make room for the shop";
}

// The tables change while the player looks at offers outside the shop.
TEST(ShopOffers, AreSoldOnlyAsShown) {
    struct Terms {
        CurrenciesType currency;
        int price, battergy;
    };
    std::optional<Terms> changed;
    int changes = 0;
    const auto load = [&] {
        LoadedConfig config = LoadGameConfig();
        if (!changed) return config;
        const auto& offers = dynamic_cast<const SharedGameConfig&>(*config.shared).offers;
        auto& offer = Writable(offers["battergy_10"]);
        offer.metaResourcePrice = MetaResourcePrice{CurrencyMetaResource(changed->currency), changed->price};
        offer.rewards = {CurrencyReward(CurrenciesType::Battergy, changed->battergy)};
        config.baselineHash.low += ++changes;
        return config;
    };
    GameHost game{{.files = UnlockedPlayer(), .loadConfig = load}};
    EnterWorkshop(game);
    Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000), CurrencyReward(CurrenciesType::Vettle, 1000)});
    const auto amount = [&](CurrenciesType type) { return game.backend.Player().Currencies().GetAmount(type); };
    const auto offer = [&] {
        return dynamic_cast<ShopOfferView&>(game.Get("NotEnoughResourcesPopup/Offer_battergy_10")).Offer();
    };
    AskForMissingAsync(CurrenciesType::Battergy, amount(CurrenciesType::Battergy) + 5, "Test");
    game.Run(1s);
    for (const Terms& terms : {Terms{CurrenciesType::Vuvo, 90, 10}, Terms{CurrenciesType::Vettle, 90, 10},
                               Terms{CurrenciesType::Vettle, 90, 9}}) {
        SCOPED_TRACE(changes);
        const OfferInGroup outdated = offer();
        changed = terms;
        game.SetFault("loss:+ConnectionLost*1");
        game.Run(2s);
        EXPECT_EQ(offer().offer, &game.backend.Player().Config().offers["battergy_10"]);
        const int vuvo = amount(CurrenciesType::Vuvo), vettle = amount(CurrenciesType::Vettle);
        BuyOfferAsync(outdated);
        game.Tap("ErrorPopUp/closeButton");
        game.Run(1s);
        EXPECT_EQ(amount(CurrenciesType::Vuvo), vuvo);
        EXPECT_EQ(amount(CurrenciesType::Vettle), vettle);
    }
}

// The device's clock was ahead when the player was created, and is right again.
TEST(ShopChests, FreePrintReturnsAfterADay) {
    const UtcTime today = kAfterPlayersWereCreated - 24h * 10;
    MemoryFiles files;
    {
        GameHost game{{.files = UnlockedPlayer(), .date = today}};
        EnterWorkshop(game);
        EXPECT_EQ(game.backend.ExecuteAction(GachaChestBluePrintRewardsFreeAction()), ActionResult::Success);
        files = FilesOf(game);
    }
    GameHost game{{.files = files, .date = today + 25h}};
    EnterWorkshop(game);
    OpenShop({.source = "Test", .sectionId = "ModuleFactory"});
    game.Run(2s);
    EXPECT_TRUE(game.engine.stage.FindActive("ChestGroupContent/freeDropButton"));
}

TEST(ShopOffers, SellDidivarWhereItsButtonLeads) {
    // the second player got the free Didivar of the First Week before the shop's offer
    for (const MemoryFiles& files : {UnlockedPlayer(), ReadFolder("Tests/Data/Players/Grown")}) {
        GameHost game{{.files = files}};
        EnterWorkshop(game);
        game.Tap("WorkshopHUD/menu/robotButton");
        game.Tap("RobotWindow/robotHandler/currencyComponent/currencyContaines/1/buyButton"); // Didivar
        game.Run(3s);
        EXPECT_TRUE(game.IsInReach(game.Get("ShopWindow/Offer_didivar_50/buyButton")));
    }
}

TEST(ShopOffers, SellPrintKeysWhereTheirButtonLeads) {
    const auto expectKeys = [](GameHost& game, const char* offer) {
        OpenShop({.source = "Test", .sectionId = "ModuleFactory"});
        game.Run(2s);
        game.Tap("uiCurrencyComponent/currencyContaines/2/buyButton");
        game.Tap("NotEnoughResourcesPopup/redirectButton");
        game.Run(3s);
        EXPECT_TRUE(game.IsInReach(game.Get(Format("ShopWindow/{0}/buyButton", offer))));
    };
    MemoryFiles files;
    {
        GameHost newcomer{{.files = UnlockedPlayer()}};
        EnterWorkshop(newcomer);
        Grant(newcomer, {CurrencyReward(CurrenciesType::PrintKey, 1)}); // without a key, the button sells one itself
        expectKeys(newcomer, "Offer_print_keys_bundle");
        for (const MapSectorType sector : {MapSectorType::GarageSales, MapSectorType::Downtown})
            WinLevels(newcomer, sector, LevelsOf(sector));
        files = FilesOf(newcomer);
    }
    GameHost veteran{{.files = files, .date = kAfterPlayersWereCreated}};
    EnterWorkshop(veteran);
    expectKeys(veteran, "Offer_vettle_print_key");
}

TEST(ShopBadges, SectionKeepsItsBadgeUntilAllTabsWereSeen) {
    using namespace std::chrono;
    // a week with special offers
    GameHost game{{.files = UnlockedPlayer(), .date = UtcTime(sys_days(January / 20 / 2026))}};
    EnterWorkshop(game);
    const ShopService& shop = Services().shop;
    BackendClient& backend = game.backend;
    using enum ShopSectionNotificationType;
    const ShopSection& offers = *shop.Find(kBundlesSection);
    Writable(*offers.config).tabs.Add(ShopTab()); // a tab without offers can't be opened
    EXPECT_EQ(shop.BadgeOf(offers), GiftBox);
    std::vector<OfferInGroup> gifts;
    for (const ShopOfferGroupInfo* group : ActiveOfferGroups(backend.Player()))
        if (offers.config->GetPlacementIds().Contains(group->placement))
            std::ranges::copy_if(AvailableOffers(*group, backend.Player()), std::back_inserter(gifts),
                                 [](const OfferInGroup& each) { return IsFreeOffer(*each.offer); });
    for (const OfferInGroup& gift : gifts)
        EXPECT_EQ(backend.ExecuteAction(PurchaseSoftOfferAction(gift.group->groupId, gift.offer->offerId, {})),
                  ActionResult::Success);
    EXPECT_EQ(shop.BadgeOf(offers), Attention);
    MarkVisited(backend, {offers.Id(), {}});
    for (const ShopTab* const tab : GetOfferTabs(*offers.config, backend.Player())) {
        EXPECT_EQ(shop.BadgeOf(offers), Attention) << "this tab still has new offers";
        if (!FindOnlyTab(*offers.config, backend.Player())) MarkVisited(backend, {offers.Id(), tab->tabId});
        MarkActivationsSeen(backend, {offers.Id(), tab->tabId});
    }
    EXPECT_EQ(shop.BadgeOf(offers), None);
}

} // namespace
} // namespace vettle
