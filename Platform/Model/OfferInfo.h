// Offers and groups of offers in the configuration.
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

// A product that is sold for money in the store.
struct InAppProductInfo {
    StoreProductId productId;
    InAppProductType type = InAppProductType::Consumable;
    bool hasDynamicContent = false; // the content is chosen at each purchase

    static void Describe(Record<InAppProductInfo>& record);
};

// Rewards have types of the game, so the game's offer class declares them.
struct OfferInfoBase : Polymorphic {
    using RowBase = OfferInfoBase; // references use this base instead of the game's row type

    OfferId offerId;
    Text displayName;
    Text description;
    ConfigRef<InAppProductInfo> inAppProduct;
    std::optional<int> maxPurchasesPerOfferGroup;
    std::optional<int> maxPurchasesPerActivation;
    std::optional<int> maxPurchasesPerPlayer;
    List<ConfigRef<PlayerSegmentInfoBase>> segments; // the player must be in at least one; empty: for all players
    List<Poly<PlayerCondition>> additionalConditions;
    std::optional<int> maxActivationsPerPlayer;
    bool isSticky = false; // stays until its group ends, even if the player no longer meets the conditions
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
    int priority = 0; // the lowest number comes first
    List<ConfigRef<OfferInfoBase>> offers;
    Owned<ActivableParams> activableParams;
    std::optional<int> maxOffersActive;
    bool includeSoldOutOffers = false; // shows sold-out offers, too; they count toward `maxOffersActive`
    Owned<ActivableTimelineSettings> timeline;

    static void Describe(Record<OfferGroupInfoBase>& record);
};
using OfferGroupList = List<ConfigPtr<OfferGroupInfoBase>>;

} // namespace vettle
