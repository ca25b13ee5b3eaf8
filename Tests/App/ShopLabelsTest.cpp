#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/Loop.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/SimulatedPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct PriceList {
    const SharedGameConfig& config = *GameContent::Get().config;
    const std::map<std::string, double> store = ReadStorePrices();

    // What the shop asks for it in Vuvo when nothing else is in the box.
    double WorthOf(const CurrencyReward& reward) const {
        if (reward.type == CurrenciesType::Vuvo) return reward.amount;
        if (reward.type == CurrenciesType::Vettle) {
            const ShopOfferInfo& bag = config.offers[OfferId("vettle_1000")];
            return 1.0 * reward.amount * bag.metaResourcePrice->amount / bag.rewards[0].As<CurrencyReward>()->amount;
        }
        for (const ResourceConversionConfig& row : config.resourceConversions)
            if (*row.received == CurrencyMetaResource(reward.type)) return 1.0 * reward.amount * row.rate;
        throw std::runtime_error("the shop does not sell " + std::string(ToName(reward.type)));
    }
    double WorthOf(const ShopOfferInfo& offer) const {
        double sum = 0;
        for (const Poly<PlayerReward>& reward : offer.rewards) sum += WorthOf(*reward.As<CurrencyReward>());
        return sum;
    }
    double PriceOf(const ShopOfferInfo& offer) const { // money counts as the smallest pack exchanges it
        if (offer.metaResourcePrice) return offer.metaResourcePrice->amount;
        const ShopOfferInfo& smallest = config.offers[OfferId("vuvo_80")];
        return store.at(offer.storeProduct.Key().String()) * WorthOf(smallest) /
               store.at(smallest.storeProduct.Key().String());
    }
};

TEST(ShopLabels, AreReckonedFromTheShopsOwnPrices) {
    const Loop loop;
    const PriceList prices;
    int labels = 0;
    for (const ShopOfferInfo& offer : prices.config.offers) {
        if (!offer.offerLabels) continue;
        SCOPED_TRACE(offer.offerId.AsText().String());
        const OfferLabels& label = *offer.offerLabels;
        if (!label.discountValue.IsEmpty()) {
            const double off = 100 * (1 - prices.PriceOf(offer) / prices.WorthOf(offer));
            EXPECT_NEAR(std::stod(label.discountValue.String()), off, 5);
            ++labels;
        }
        if (!label.xValue.IsEmpty()) {
            EXPECT_NEAR(std::stod(label.xValue.String()), prices.WorthOf(offer) / prices.PriceOf(offer), 0.05);
            ++labels;
        }
    }
    EXPECT_GE(labels, 7);
}

} // namespace
} // namespace vettle
