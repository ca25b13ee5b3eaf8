#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Model/PurchaseContent.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Offers/PromoSettings.h"

namespace vettle {

struct LiveOpsPriceConfig;
struct MetaResourceBase;
struct ModulesSetWidgetData;
struct OfferLabels;
struct PlayerReward;
struct PromoEntrySettings;

VETTLE_ENUM(RollingOfferType, General = 0, Featured);
VETTLE_ENUM(RollingOfferSourceKind, Free = 0, Resource);

struct RollingOfferConfig {
    Poly<LiveOpsPriceConfig> price;
    Poly<MetaResourceBase> notEnoughResource;
    List<Poly<PlayerReward>> rewards = Empty;
    Owned<OfferLabels> offerLabels;
    RollingOfferType offerType{};

    static void Describe(Record<RollingOfferConfig>& record);
};

struct RollingOffersEventContent : LiveOpsEventContent {
    LocalizedText eventName;
    int tabPriority = 0;
    Text staticDataAssetKey;
    List<Owned<RollingOfferConfig>> offers = Empty;
    Owned<ModulesSetWidgetData> setWidget;
    Owned<PromoEntrySettings> promoEntry;
    Owned<TLEPromoAutoShowSettings> promoAutoShow;

    static void Describe(Record<RollingOffersEventContent>& record);
};

struct RollingOffersEventModel : LiveOpsEventModelBase<RollingOffersEventContent> {
    int currentOfferIndex = 0;
    bool isTabVisited = false;
    bool isPromoEntryVisited = false;

    static void Describe(Record<RollingOffersEventModel>& record);
};

struct RollingOfferPurchaseContent : BackendPurchaseContent {
    ModelGuid eventId;
    int offerIndex = 0;
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<RollingOfferPurchaseContent>& record);
};

} // namespace vettle
