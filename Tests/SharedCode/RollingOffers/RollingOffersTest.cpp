#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/RollingOffers/RollingOffersActions.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using enum CurrenciesType;
using testing::ElementsAre;

namespace {

const ModelGuid kEvent{5, 6};

LiveOpsResourcePriceConfig PriceOf(CurrenciesType currency, int amount) {
    LiveOpsResourcePriceConfig price;
    price.price = MetaResourcePrice{CurrencyMetaResource(currency), amount};
    return price;
}

RollingOfferConfig Offer(Poly<LiveOpsPriceConfig> price) {
    RollingOfferConfig offer;
    offer.price = std::move(price);
    offer.rewards = {CurrencyReward(Vettle, 10)};
    return offer;
}

struct RollingOffersPlayer : TestPlayer {
    explicit RollingOffersPlayer(std::vector<Poly<LiveOpsPriceConfig>> prices) {
        RollingOffersEventContent content;
        for (auto& price : prices) content.offers.Add(Offer(std::move(price)));
        RollingOffersEventModel event;
        event.id = kEvent;
        event.content = content;
        event.phase = LiveOpsEventPhase::NormalActive;
        Events().Add(kEvent, event);
    }
    RollingOffersEventModel& Event() { return *FindEvent<RollingOffersEventModel>(kEvent); }
    ActionOutcome Buy(int index) { return Do(RollingOfferBuyForResourceAction(kEvent, index)); }
};

} // namespace

TEST(RollingOffers, AreBoughtInOrder) {
    RollingOffersPlayer player({PriceOf(Free, 0), PriceOf(Vuvo, 5), PriceOf(Free, 0)});
    const auto& reports = player.Listen<AnalyticsEventMessage>();
    const auto& bought = player.Listen<RollingOfferPurchasedMessage>();
    EXPECT_EQ(player.Buy(1), ActionResult::RollingOfferLocked);
    EXPECT_TRUE(player.Event().IsCurrentOfferFree());
    EXPECT_EQ(player.Buy(0), ActionResult::Success);
    EXPECT_FALSE(player.Event().IsCurrentOfferFree());
    EXPECT_EQ(player.Buy(0), ActionResult::RollingOfferLocked);
    EXPECT_EQ(player.Buy(1), ActionResult::NotEnoughResources);
    player.Currencies().AddCurrency(Vuvo, 7, player, EmptyRewardSource);
    EXPECT_EQ(player.Buy(1), ActionResult::Success);
    EXPECT_EQ(player.Buy(2), ActionResult::Success);
    for (const int index : {-1, 2, 3}) EXPECT_EQ(player.Buy(index), ActionResult::RollingOfferLocked);
    EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 2);
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 30);
    EXPECT_EQ(Show(bought.at(1).grantedRewards), "CurrencyReward Vettle 10");

    std::vector<std::string> progress;
    for (const AnalyticsEventMessage& report : reports)
        if (const auto* step = report.event.As<EventsInteractionPlayerEvent>())
            progress.push_back(ToName(step->status) + std::to_string(step->progress));
    EXPECT_THAT(progress, ElementsAre("Start1", "Progress2", "Finish3"));
}

TEST(RollingOffers, AcceptOnlyPricesInResources) {
    struct Case {
        const char* name;
        Poly<LiveOpsPriceConfig> price;
    };
    for (const Case& c : {Case{"no price", {}}, Case{"a store's price", LiveOpsIapPriceConfig()},
                          Case{"a price without resource", LiveOpsResourcePriceConfig()}}) {
        SCOPED_TRACE(c.name);
        RollingOffersPlayer player({c.price});
        EXPECT_EQ(player.Buy(0), ActionResult::RollingOfferWrongPriceType);
        player.Event().phase = LiveOpsEventPhase::Review;
        EXPECT_EQ(player.Buy(0), ActionResult::InvalidEventState);
        EXPECT_EQ(player.Do(RollingOfferBuyForResourceAction({}, 0)), PlatformResult::NoSuchEvent);
        EXPECT_EQ(player.Do(RollingOfferSetTabVisitedAction(kEvent)), ActionResult::Success);
        EXPECT_TRUE(player.Event().isTabVisited);
    }
}

TEST(RollingOffers, TakeNoPaymentForMissingRewards) {
    RollingOffersPlayer player({PriceOf(Vuvo, 5)});
    RollingOffersEventContent content = *player.Event().EventContent();
    content.offers[0]->rewards.Add(BlueprintReward("no_such_module", 1));
    player.Event().content = content;
    player.Currencies().AddCurrency(Vuvo, 7, player, EmptyRewardSource);
    EXPECT_EQ(player.Buy(0), PlatformResult::UnknownError);
    EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 7);
}

TEST(RollingOffers, AdvanceOnceForAStorePurchase) {
    RollingOffersPlayer player({LiveOpsIapPriceConfig(), PriceOf(Free, 0)});
    const RollingOfferPurchaseContent content(kEvent, 0, *player.Event().GetOffer(0));
    EXPECT_EQ(content.PurchaseRewards().Size(), 1);
    content.OnPurchased(player);
    content.OnPurchased(player);
    EXPECT_EQ(player.Event().currentOfferIndex, 1);
    EXPECT_THAT(player.log.back(), testing::EndsWith("was purchased, but the current offer is 1"));
    player.Events().Clear();
    content.OnPurchased(player);
    EXPECT_THAT(player.log.back(), testing::EndsWith("was purchased, but the event is gone"));
}

TEST(RollingOffers, ReportErrorsOfTheirContent) {
    SharedGameConfig config;
    for (const auto& [id, type] : {std::pair("torso", ModuleType::Torso), std::pair("trunk", ModuleType::Torso)}) {
        ModuleSharedData module;
        module.templateId = id;
        module.type = type;
        config.modulesConfig.Add(std::move(module));
    }
    const auto problemsOf = [&](const RollingOffersEventContent& content) {
        ConfigValidationResult problems;
        content.Validate(problems, config);
        std::vector<std::string> messages;
        for (const ValidationMessage& problem : problems.messages) messages.push_back(problem.message);
        return messages;
    };
    RollingOffersEventContent content;
    EXPECT_THAT(problemsOf(content), ElementsAre("Rolling Offer must have at least one offer"));

    content.offers = {Offer(PriceOf(Free, 0)), Offer(PriceOf(Free, 5)), Offer(PriceOf(Vuvo, 0)), Offer({})};
    content.offers[0]->rewards = {CurrencyReward(Vettle, 1), CurrencyReward(Vettle, 0)};
    content.offers[3]->rewards.Clear();
    content.setWidget.Renew().modules = {"torso", "trunk", "wing", {}};
    EXPECT_THAT(problemsOf(content),
                ElementsAre("Offer 0 reward 1 amount must be positive",
                            "Offer 1 price has Currency/Free with a non-zero amount",
                            "Offer 2 price amount must be greater than 0, use Currency/Free for a free price",
                            "Offer 3 price is required", "Offer 3 has no rewards",
                            "Set widget has more than one Torso module", "Set widget references unknown module wing",
                            "Set widget module 3 is empty", "Set widget has no Skeleton module"));
}

} // namespace vettle
