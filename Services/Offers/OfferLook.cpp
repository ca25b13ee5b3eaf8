#include "Services/Offers/OfferLook.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

const TemplateId& OfferLook::CardFor(int rewardsCount) const {
    const OfferLookOverride* own = FindFirst(overrides, &OfferLookOverride::rewardsCount, rewardsCount);
    return own ? own->card : card;
}

const SpriteId& OfferLook::BackgroundFor(int rewardsCount) const {
    const OfferLookOverride* own = FindFirst(overrides, &OfferLookOverride::rewardsCount, rewardsCount);
    return own ? own->background : background;
}

VETTLE_DESCRIBE(OfferLookOverride, rewardsCount, card, background);
VETTLE_DESCRIBE(OfferLook, card, background, currencyIcon, maxRewardsCount, overrides);

} // namespace vettle
