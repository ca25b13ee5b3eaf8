#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

struct OfferLookOverride { // replaces card and background for offers with this number of rewards
    int rewardsCount = 0;
    TemplateId card;
    SpriteId background;

    static void Describe(Record<OfferLookOverride>& record);
};

// The card and background of an offer. The offer's `AssetKey` names this asset.
struct OfferLook {
    TemplateId card;
    SpriteId background;     // null: the card has its own
    SpriteId currencyIcon;   // for a pack with a single currency
    int maxRewardsCount = 5; // for cards with one cell for each reward
    List<OfferLookOverride> overrides;

    const TemplateId& CardFor(int rewardsCount) const;
    const SpriteId& BackgroundFor(int rewardsCount) const;

    static void Describe(Record<OfferLook>& record);
};

} // namespace vettle
