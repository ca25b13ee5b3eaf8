#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Offers/PromoSettings.h"

namespace vettle {

struct LiveOpsPriceConfig;
struct MetaResourceBase;
struct MetaResourcePrice;
struct ModulesSetWidgetData;
struct OfferLabels;
struct PlayerReward;

VETTLE_ENUM(RollingOfferType, General = 0, Featured);

struct RollingOfferConfig {
    Poly<LiveOpsPriceConfig> price;
    Poly<MetaResourceBase> notEnoughResource; // saved, but not used
    List<Poly<PlayerReward>> rewards = Empty;
    Owned<OfferLabels> offerLabels;
    RollingOfferType offerType{};

    const MetaResourcePrice* ResourcePrice() const; // null if the price is not in a resource of the game
    bool IsFree() const;

    static void Describe(Record<RollingOfferConfig>& record);
};

struct RollingOffersEventContent : LiveOpsEventContent {
    LocalizedText eventName;
    int tabPriority = 0;
    Text staticDataAssetKey;
    List<Owned<RollingOfferConfig>> offers = Empty; // the player buys them in this order
    Owned<ModulesSetWidgetData> setWidget;
    Owned<PromoEntrySettings> promoEntry;
    Owned<TLEPromoAutoShowSettings> promoAutoShow;

    void Validate(ConfigValidationResult& problems, const SharedConfigBase& config) const override;
    // Each event has its own tab.
    bool ShouldWarnAboutOverlapWith(const LiveOpsEventContent&) const override { return false; }
    static void Describe(Record<RollingOffersEventContent>& record);
};

} // namespace vettle
