#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {
namespace {

void CheckOneTimeReward(const ShopOfferInfo& offer) {
    const OneTimeReward* once = nullptr;
    const CurrencyReward* currency = nullptr; // the first one
    for (const Poly<PlayerReward>& reward : offer.rewards) {
        if (const auto* another = reward.As<OneTimeReward>()) {
            if (once) Fail("Only one OneTimeReward allowed per offer {0}", offer.offerId);
            once = another;
        }
        if (!currency) currency = reward.As<CurrencyReward>();
    }
    if (!once) return;
    if (!currency) Fail("There is no CurrencyReward for OneTimeReward for offer {0}", offer.offerId);
    if (currency->type != once->reward->type)
        Fail("One time reward has different type of currency {0} vs {1} for offer {2}", currency->type,
             once->reward->type, offer.offerId);
}

void CheckOffer(const ShopOfferInfo& offer) {
    if (!offer.assetKey) Fail("Offers config: {0} has null value for {1}", offer.offerId, "AssetKey");
    const Owned<MetaResourcePrice>& price = offer.metaResourcePrice;
    if (!price && !offer.storeProduct)
        Fail("Offers config: {0} has not been configured with a price value", offer.offerId);
    if (!price) return;
    if (offer.storeProduct)
        Fail(Format("Offers config: {0} has two prices - for InAppProduct ", offer.offerId) +
             "and for Price. Please, specify only one price per offer");

    const auto* currency = price->resource.As<CurrencyMetaResource>();
    const bool isFree = currency && currency->type == CurrenciesType::Free;
    if (!isFree && price->amount == 0)
        Fail(Format("The price amount for offer {0} is set to 0, ", offer.offerId) +
             "if it suppose to be a free offer, please set the resource to Currency/Free");
    if (isFree && price->amount > 0) Fail("The amount of price for Free Offer {0} should be 0", offer.offerId);
    CheckOneTimeReward(offer);
}

void CheckPlacement(const SharedGameConfig& config, const OfferPlacementId& placement) {
    const auto group = std::ranges::find(config.offerGroups, placement, &ShopOfferGroupInfo::placement);
    if (group == config.offerGroups.end()) Fail("There is no offer group for the placement {0}", placement);
    for (const ConfigRef<OfferInfoBase>& offer : group->offers)
        if (!config.offers[OfferId(offer.Key())].promoInfo)
            Fail(Format("Offer: {0} must have Promo priority, ", offer.Key()) +
                 Format("because it used in placement: {0}, which part of OfferPlacement and used for Promo",
                        placement));
}

} // namespace

void ValidateOffers(const SharedGameConfig& config) { CheckEach(config.offers, CheckOffer); }

void ValidateOfferPlacement(const SharedGameConfig& config) {
    CheckEach(config.offerPlacement, [&](const OfferPlacement& row) {
        for (const OfferPlacementId& placement : row.placementIds) CheckPlacement(config, placement);
    });
}

void ValidateShop(const SharedGameConfig& config) {
    CheckEach(config.shopSections, [](const ShopSectionData& section) {
        if (section.tabs.IsNull()) Fail("{0} is null for section {1}", "Tabs", section.section);
        if (IsAbsentOrEmpty(section.staticDataAssetKey))
            Fail("{0} is null for section {1}", "StaticDataAssetKey", section.section);
        for (const Owned<ShopTab>& tab : section.tabs)
            if (!tab->tabAssetKey) Fail("{0} is null for tab {1}", "TabAssetKey", tab->tabId);
    });
}

} // namespace vettle
