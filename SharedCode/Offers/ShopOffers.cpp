#include "SharedCode/Offers/ShopOffers.h"

#include "Platform/Model/ConfigBuild/ConfigParseError.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/PromoSettings.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

OfferPlacement OfferPlacementSourceRow::ToConfigData() const {
    const auto known = FromName<LocationId>(location.View());
    if (!known) throw ConfigParseError("Failed to parse location, values should be Workshop, Map");
    return {*known, placementIds};
}

void OfferLabels::Describe(Record<OfferLabels>& record) {
    record.Member(1, "XValue", &OfferLabels::xValue);
    record.Member(2, "DiscountValue", &OfferLabels::discountValue);
    record.Member(4, "MostPopularEnabled", &OfferLabels::mostPopularEnabled);
}

void OfferPlacement::Describe(Record<OfferPlacement>& record) {
    record.Member(1, "Location", &OfferPlacement::location);
    record.Member(2, "PlacementIds", &OfferPlacement::placementIds);
    record.Key(&OfferPlacement::location);
}

void OfferPlacementSourceRow::Describe(Record<OfferPlacementSourceRow>& record) {
    record.Member(1, "Location", &OfferPlacementSourceRow::location);
    record.Member(2, "PlacementIds", &OfferPlacementSourceRow::placementIds);
    record.Key(&OfferPlacementSourceRow::location);
}

void OfferPromoInfo::Describe(Record<OfferPromoInfo>& record) {
    record.Member(1, "SortingPriority", &OfferPromoInfo::sortingPriority);
    record.Member(2, "EntryIcon", &OfferPromoInfo::entryIcon);
    record.Member(3, "AutoShow", &OfferPromoInfo::autoShow);
    record.Member(4, "PopupAssetKey", &OfferPromoInfo::popupAssetKey);
}

void ShopOfferGroupInfo::Describe(Record<ShopOfferGroupInfo>& record) {
    record.Base<OfferGroupInfoBase>();
    record.Key(&ShopOfferGroupInfo::groupId);
    record.Code(1);
    record.Member(1, "HideSoldOutOffers", &ShopOfferGroupInfo::hideSoldOutOffers);
    record.Member(2, "LifetimeEndingSoon", &ShopOfferGroupInfo::lifetimeEndingSoon);
}

void ShopOfferInfo::Describe(Record<ShopOfferInfo>& record) {
    record.Base<OfferInfoBase>();
    record.Key(&ShopOfferInfo::offerId); // the rows of the table are of this type, not of its base
    record.Code(1);
    record.Member(1, "AssetKey", &ShopOfferInfo::assetKey);
    record.Member(2, "StoreProduct", &ShopOfferInfo::storeProduct);
    record.Member(3, "MetaResourcePrice", &ShopOfferInfo::metaResourcePrice);
    record.Member(4, "NotEnoughResource", &ShopOfferInfo::notEnoughResource);
    record.Member(5, "OfferLabels", &ShopOfferInfo::offerLabels);
    record.Member(6, "PromoInfo", &ShopOfferInfo::promoInfo);
    record.Member(7, "AssetsLabel", &ShopOfferInfo::assetsLabel);
    record.Member(104, "Rewards", &ShopOfferInfo::rewards).DeclaredBy("OfferInfoBase");
}

} // namespace vettle
