// Offers and their groups as the configuration describes them.
#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/Schedule.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"

namespace vettle {

struct PlayerCondition;
struct PlayerSegmentInfoBase;

VETTLE_ENUM(InAppProductType, Consumable, NonConsumable, Subscription);

// A product of the real-money store.
struct InAppProductInfo {
    StoreProductId productId;
    InAppProductType type = InAppProductType::Consumable;
    bool hasDynamicContent = false; // what it delivers is chosen at each purchase

    static void Describe(Record<InAppProductInfo>& record);
};

// The rewards are the game's, so its offer declares them.
struct OfferInfoBase : Polymorphic {
    using RowBase = OfferInfoBase; // references may ask for it instead of the game's row

    OfferId offerId;
    Text displayName;
    Text description;
    ConfigRef<InAppProductInfo> inAppProduct;
    std::optional<int> maxPurchasesPerOfferGroup;
    std::optional<int> maxPurchasesPerActivation;
    std::optional<int> maxPurchasesPerPlayer;
    List<ConfigRef<PlayerSegmentInfoBase>> segments; // any of them; empty: everybody
    List<Poly<PlayerCondition>> additionalConditions;
    std::optional<int> maxActivationsPerPlayer;
    bool isSticky = false; // stays until its group ends, even if the player no longer fits
    TranslationId storeDescriptionTranslationId;
    Text storeDescription;
    bool developerOnly = false;

    static void Describe(Record<OfferInfoBase>& record);
};

struct OfferGroupInfoBase : Polymorphic {
    using RowBase = OfferGroupInfoBase;

    OfferGroupId groupId;
    Text displayName;
    Text description;
    OfferPlacementId placement;
    int priority = 0; // the smallest first
    List<ConfigRef<OfferInfoBase>> offers;
    Owned<ActivableParams> activableParams;
    std::optional<int> maxOffersActive;
    bool includeSoldOutOffers = false; // among the offers that count as active
    Owned<ActivableTimelineSettings> timeline;

    static void Describe(Record<OfferGroupInfoBase>& record);
};
using OfferGroupList = List<ConfigPtr<OfferGroupInfoBase>>;

} // namespace vettle
