#include "SharedCode/Shop/ShopActions.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/SharedCode/TestPlayer.h"
#include "Tests/Support/Writable.h"

#include <gmock/gmock.h>

namespace vettle {

using enum CurrenciesType;
using testing::ElementsAre;

namespace {

const RewardSource kSource{.source = "shop"};

void AddOffer(SharedGameConfig& config, const char* id, std::optional<std::pair<CurrenciesType, int>> price) {
    ShopOfferInfo offer;
    offer.offerId = id;
    offer.rewards = {CurrencyReward(Vettle, 100)};
    offer.maxPurchasesPerActivation = 2;
    if (price) offer.metaResourcePrice = MetaResourcePrice{CurrencyMetaResource(price->first), price->second};
    config.offers.Add(offer);
}

ShopOfferInfo& Edit(SharedGameConfig& config, const char* offer) { return Writable(config.offers[offer]); }

struct Shopper : TestPlayer {
    Shopper() : TestPlayer(Configure) {
        TryActivateOfferGroups(nullptr);
        Currencies().AddCurrency(Vuvo, 100, *this, kSource);
    }
    static void Configure(SharedGameConfig& config) {
        AddOffer(config, "bag", std::pair(Vuvo, 30));
        AddOffer(config, "treasure", std::pair(Vuvo, 101));
        AddOffer(config, "gift", std::pair(Free, 0));
        AddOffer(config, "store", {});
        AddOffer(config, "elsewhere", std::pair(Vuvo, 1));
        ShopOfferGroupInfo group;
        group.groupId = "shelf";
        group.placement = "shop";
        AddOffer(config, "misspelt", std::pair(Vuvo, 30));
        AddOffer(config, "gap", std::pair(Vuvo, 30));
        Edit(config, "misspelt").rewards.Add(BlueprintReward("no_such_module", 1));
        Edit(config, "gap").rewards.Add(Poly<PlayerReward>());
        for (const char* offer : {"bag", "treasure", "gift", "store", "misspelt", "gap"})
            group.offers.Add(ConfigRef<OfferInfoBase>(offer));
        group.activableParams.Renew().maxConsumesPerActivation = 3;
        config.offerGroups.Add(group);
        group.groupId = "hidden";
        group.activableParams->isEnabled = false;
        config.offerGroups.Add(group);
    }
    ActionOutcome Buy(const char* offer, const char* group = "shelf") {
        return Do(PurchaseSoftOfferAction(group, offer, kSource));
    }
};

} // namespace

TEST(SoftOffers, ArePaidGrantedAndCounted) {
    Shopper player;
    const auto& bought = player.Listen<SoftOfferPurchasedMessage>();
    const auto& ended = player.Listen<OfferGroupDeactivatedMessage>();
    EXPECT_EQ(player.Buy("bag"), ActionResult::Success);
    EXPECT_EQ(player.Buy("bag"), ActionResult::Success);
    EXPECT_EQ(player.Buy("bag"), PlatformResult::UnknownError) << "twice is the limit";
    EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 40);
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 200);
    EXPECT_EQ(Show(bought.at(0).grantedRewards), "CurrencyReward Vettle 100");
    EXPECT_TRUE(ended.empty());
    EXPECT_EQ(player.Buy("gift"), ActionResult::Success);
    EXPECT_EQ(ended.size(), 1u) << "three purchases end the group";
    EXPECT_EQ(player.Buy("gift"), PlatformResult::UnknownError);
}

TEST(SoftOffers, FreeOnesPublishAMessage) {
    Shopper player;
    player.messages.clear();
    const auto& changes = player.Listen<CurrencyUpdatedMessage>();
    EXPECT_EQ(player.Buy("gift"), ActionResult::Success);
    EXPECT_EQ(changes.at(0).type, Free);
    EXPECT_EQ(changes.at(1).type, Vettle);
    const std::size_t count = player.messages.size();
    ASSERT_GE(count, 2u);
    EXPECT_EQ(player.messages[count - 2], "FreeRewardClaimedMessage");
    EXPECT_EQ(player.messages[count - 1], "SoftOfferPurchasedMessage");
}

TEST(SoftOffers, AreRefusedWithAReason) {
    Shopper player;
    EXPECT_EQ(player.Buy("treasure"), PlatformResult::UnknownError);
    EXPECT_EQ(player.log.back(), "Insufficient resource amount 101 for offer treasure");
    EXPECT_EQ(player.Buy("store"), PlatformResult::OfferNotPurchasable);
    EXPECT_EQ(player.log.back(), "Offer store (in shelf) has no Price set");
    EXPECT_EQ(player.Buy("bag", "nowhere"), PlatformResult::UnknownError);
    EXPECT_EQ(player.log.back(), "Offer bag purchased, but nowhere has no config");
    EXPECT_EQ(player.Buy("nothing"), PlatformResult::UnknownError);
    EXPECT_EQ(player.Buy("elsewhere"), PlatformResult::UnknownError);
    EXPECT_EQ(player.Buy("bag", "hidden"), PlatformResult::UnknownError);
}

TEST(SoftOffers, TakeNoPaymentForMissingRewards) {
    Shopper player;
    EXPECT_EQ(player.Buy("misspelt"), PlatformResult::UnknownError);
    EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 100);
    EXPECT_EQ(player.Buy("gap"), ActionResult::Success) << "the other reward is there";
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 100);
}

TEST(ShopTabs, KeepBadgesOnlyForChangingOffers) {
    TestPlayer player([](SharedGameConfig& config) {
        config.globalOptions->balancedOfferPlacements = {"top"};
        ShopSectionData section;
        section.section = "bundles";
        for (const auto& [tab, placement] : {std::pair("daily", "top"), std::pair("fixed", "bottom")}) {
            ShopTab each;
            each.tabId = tab;
            each.placementIds = {"middle", placement};
            section.tabs.Add(each);
        }
        config.shopSections.Add(section);
    });
    auto& tabs = player.Notifications().unseenActivationTabs;
    player.Notifications().OnOfferGroupActivated(player.Config(), "middle");
    EXPECT_EQ(tabs.Size(), 2);
    for (const SectionTabId& missingTab : {SectionTabId{"bundles", "old"}, SectionTabId{"old", "daily"}})
        tabs.Add(missingTab);
    player.GameOnSessionStarted();
    EXPECT_EQ(tabs.Size(), 1);
    EXPECT_TRUE(tabs.Contains({"bundles", "daily"}));
}

TEST(ShopTabs, LoseTheirBadgesOnce) {
    TestPlayer player;
    const SectionTabId tab{"bundles", "daily"};
    player.Notifications().unseenActivationTabs.Add(tab);
    EXPECT_EQ(player.Do(SetShopTabActivationsSeenAction(tab)), ActionResult::Success);
    EXPECT_EQ(player.Do(SetShopTabActivationsSeenAction(tab)), ActionResult::Success);
    EXPECT_THAT(player.messages, ElementsAre("NotificationsUpdatedMessage"));
    EXPECT_EQ(player.Do(SetShopTabVisitedAction(tab)), ActionResult::Success);
    EXPECT_EQ(player.Do(SetShopTabVisitedAction(tab)), PlatformResult::UnknownError);
    EXPECT_EQ(player.messages.size(), 2u);
}

} // namespace vettle
