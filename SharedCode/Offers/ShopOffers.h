#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/OfferInfo.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Offers/LocationId.h"
#include "SharedCode/Offers/PromoSettings.h"

namespace vettle {

struct AssetKeyId;
struct MetaResourceBase;
struct MetaResourcePrice;
struct PlayerReward;

struct OfferLabels {
    Text xValue;
    Text discountValue;
    bool mostPopularEnabled = false;

    static void Describe(Record<OfferLabels>& record);
};

// The offers that a screen shows icons for.
struct OfferPlacement {
    LocationId location{};
    List<OfferPlacementId> placementIds;

    static void Describe(Record<OfferPlacement>& record);
};

// An `OfferPlacement` as designers write it.
struct OfferPlacementSourceRow {
    Text location;
    List<OfferPlacementId> placementIds;

    OfferPlacement ToConfigData() const;
    static void Describe(Record<OfferPlacementSourceRow>& record);
};

struct OfferPromoInfo {
    int sortingPriority = 0;
    Owned<AssetKeyId> entryIcon;
    Owned<PromoAutoShowSettings> autoShow;
    Owned<AssetKeyId> popupAssetKey;

    bool IsAutoShowEnabled() const { return autoShow && autoShow->enabled; }

    static void Describe(Record<OfferPromoInfo>& record);
};

struct ShopOfferGroupInfo : OfferGroupInfoBase {
    bool hideSoldOutOffers = false;
    float lifetimeEndingSoon = 0;

    static void Describe(Record<ShopOfferGroupInfo>& record);
};

struct ShopOfferInfo : OfferInfoBase {
    Owned<AssetKeyId> assetKey;
    ConfigRef<InAppProductInfo> storeProduct;
    Owned<MetaResourcePrice> metaResourcePrice;
    Poly<MetaResourceBase> notEnoughResource;
    Owned<OfferLabels> offerLabels;
    Owned<OfferPromoInfo> promoInfo;
    Owned<AssetKeyId> assetsLabel;
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<ShopOfferInfo>& record);
};

} // namespace vettle
