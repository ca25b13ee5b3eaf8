#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

struct OfferLookOverride { // for offers with just so many rewards
    int rewardsCount = 0;
    TemplateId card;
    SpriteId background;

    static void Describe(Record<OfferLookOverride>& record);
};

// What an offer's `AssetKey` names: which card shows it, and on what ground.
struct OfferLook {
    TemplateId card;
    SpriteId background;     // null: the card's own
    SpriteId currencyIcon;   // of a pack with one currency
    int maxRewardsCount = 5; // of a card that makes a cell for each
    List<OfferLookOverride> overrides;

    const TemplateId& CardFor(int rewardsCount) const;
    const SpriteId& BackgroundFor(int rewardsCount) const;

    static void Describe(Record<OfferLook>& record);
};

} // namespace vettle
