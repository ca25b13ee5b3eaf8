#include "App/GameHost.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/Shop/Chests/ChestOpening.h"
#include "Features/Shop/ShopWindow.h"
#include "Platform/Device/Device.h"
#include "Services/Offers/OfferInGroup.h"
#include "Services/Offers/OfferService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/Shop/ShopService.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Inventory/InventoryData.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Shop/ShopActions.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Offers/PriceButton.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Shortage/NotEnoughResourcesPopup.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;

struct ShopTest : Test {
    ShopTest() : game({.files = OpenPlayer()}) {
        EnterWorkshop(game);
        OpenShop({.source = "Test", .sectionId = "Currency"});
        game.Run(2s);
    }
    PlayerModel& Player() { return game.game.backend.Player(); }
    int Amount(CurrenciesType type) { return Player().Currencies().GetAmount(type); }

    GameHost game;
};

TEST_F(ShopTest, APackOfACurrencyIsPaidForWithAnother) {
    Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000)});
    const int vuvo = Amount(CurrenciesType::Vuvo), vettle = Amount(CurrenciesType::Vettle);
    game.Tap("Offer_vettle_1000/buyButton");
    game.Run(1s);
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), vuvo - 40);
    EXPECT_EQ(Amount(CurrenciesType::Vettle), vettle + 2000);
    EXPECT_TRUE(game.Shows<ScrollRewardsSolidWindow>());
}

TEST_F(ShopTest, WhoWouldSpendMostOfWhatHeHasIsAsked) {
    (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, 60, true);
    game.Run(200ms);
    game.Tap("Offer_vettle_1000/buyButton");
    game.Tap("ModalChoicePopup/rejectButton");
    game.Run(1s);
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), 60);
    game.Tap("Offer_vettle_1000/buyButton");
    game.Tap("ModalChoicePopup/confirmButton");
    game.Run(1s);
    EXPECT_EQ(Amount(CurrenciesType::Vuvo), 20);
    EXPECT_TRUE(game.Shows<ScrollRewardsSolidWindow>());
}

TEST_F(ShopTest, WhatIsTooDearLeadsToWhatIsMissing) {
    (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, 10, true);
    game.Run(200ms);
    const int vettle = Amount(CurrenciesType::Vettle);
    game.Tap("Offer_vettle_1000/buyButton");
    game.Run(1s);
    EXPECT_TRUE(game.Shows<NotEnoughResourcesPopup>());
    EXPECT_EQ(Amount(CurrenciesType::Vettle), vettle);
}

TEST_F(ShopTest, ADropIsOpenedShownAndOfferedAgain) {
    Grant(game, {CurrencyReward(CurrenciesType::PrintKey, 20)});
    game.Tap("Section_ModuleFactory");
    const int keys = Amount(CurrenciesType::PrintKey);
    game.Tap("ChestGroupContent/dropX10");
    game.Run(500ms);
    EXPECT_EQ(Amount(CurrenciesType::PrintKey), keys - 9);
    ASSERT_TRUE(game.Shows<GachaChestsOpeningScene>());
    game.TapAt({500, 500}); // he has seen enough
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
    EXPECT_EQ(Amount(CurrenciesType::PrintKey), keys - 18) << "the same once more";
    EXPECT_TRUE(game.Shows<GachaChestsOpeningScene>());
    EXPECT_TRUE(Services().input.GetInputState());
}

// A machine of an event, from its welcome to what becomes of keys that are left.
TEST(EventMachine, HasKeysOfItsOwnAndChangesWhatIsLeftOfThem) {
    const auto at = [](int day, std::chrono::hours hour) {
        return UtcTime(std::chrono::sys_days(std::chrono::year(2026) / 1 / day)) + hour;
    };
    MemoryFiles files = OpenPlayer();
    const auto look = [](GameHost& game, const char* popup) {
        game.RunUntil(
            [&] {
                const bool isThere = game.game.engine.stage.FindActive(popup);
                if (!isThere && PressAway(game)) Services().workshopSteps.GoOn();
                return isThere;
            },
            60s);
        game.Run(1s);
        game.SavePicture(Format("build/Pictures/{0}.png", popup));
    };
    {
        GameHost game{{.files = files, .date = at(13, 10h)}};
        look(game, "TLEChestWelcomeAndEndSoonPopup");
        game.Tap("TLEChestWelcomeAndEndSoonPopup/goToFeatureButton");
        game.Run(2s);
        Grant(game, {TLEChestKeyReward(4, "volcano_key")});
        game.Run(1s);
        game.SavePicture("build/Pictures/TLEChestView.png");
        game.Tap("tleChestView/dropX1");
        game.Run(1s);
        EXPECT_TRUE(game.Shows<GachaChestsOpeningScene>());
        Services().offers.onOffersRefreshed.Raise(true); // some offer has ended, and the shop is built anew
        EXPECT_TRUE(game.game.engine.stage.FindActive("tleChestView")) << "to print again";
        files = FilesOf(game);
    }
    {
        GameHost game{{.files = files, .date = at(17, 10h)}};
        look(game, "TLEChestWelcomeAndEndSoonPopup");
        files = FilesOf(game);
    }
    GameHost game{{.files = files, .date = at(18, 10h)}};
    int converted = 0;
    game.RunUntil([] { return Loop::Current().services != nullptr; }, 10s);
    const Subscription keys = Services().hub.Listen<CurrencyUpdatedMessage>([&](const auto& updated) {
        if (updated.type == CurrenciesType::PrintKey) converted = updated.amount;
    });
    look(game, "TLEChestEndPopup");
    EXPECT_EQ(game.Text("fromItem/amount"), "3");
    EXPECT_EQ(game.Text("toItem/amount"), "3");
    EXPECT_EQ(converted, 3);
}

// A player sees the chances before he pays.
TEST_F(ShopTest, MachinesPrintWhatTheyPromise) {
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
    constexpr int kDrops = 10'000; // of ten each
    player.Currencies().AddCurrency(CurrenciesType::PrintKey, 9 * kDrops, player, {.source = "test"});
    for (int drop = 0; drop < kDrops; ++drop) {
        player.Tick();
        ASSERT_EQ(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX2).Execute(player, true),
                  PlatformResult::Success);
    }
    double weights = 0;
    for (const ModuleSharedData* module : modules) weights += module->chestsWeight;
    for (auto& [module, amount] : countAll()) {
        const double promised = player.Config().modulesConfig[module].chestsWeight / weights * kDrops * 10;
        const double printed = amount - before.at(module);
        EXPECT_NEAR(printed, promised, 5 * std::sqrt(promised) + 2) << module.String();
    }
}

// Every fiftieth time it is a legendary part for sure, else as the list of chances says.
TEST(EventMachine, PrintsWhatItPromises) {
    const UtcTime start = UtcTime(std::chrono::sys_days(std::chrono::year(2026) / 1 / 13)) + 10h;
    GameHost game{{.files = OpenPlayer(), .date = start}};
    EnterWorkshop(game);
    PlayerModel player = game.game.backend.Player();
    player.SetActiveConfig(game.game.backend.Player().ActiveConfig());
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

TEST(ShopBadges, ASectionShinesUntilEachOfItsTabsHasBeenSeen) {
    using namespace std::chrono;
    GameHost game{{.files = OpenPlayer(), .date = UtcTime(sys_days(January / 20 / 2026))}}; // with offers of that week
    EnterWorkshop(game);
    const ShopService& shop = Services().shop;
    BackendClient& backend = game.game.backend;
    using enum ShopSectionNotificationType;
    const ShopSection& offers = *shop.Find(kBundlesSection);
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
        EXPECT_EQ(shop.BadgeOf(offers), Attention) << "there are new offers";
        MarkVisited(backend, {offers.Id(), tab->tabId});
        MarkActivationsSeen(backend, {offers.Id(), tab->tabId});
    }
    EXPECT_EQ(shop.BadgeOf(offers), None);
}

} // namespace
} // namespace vettle
