// The appearance of growth funds, subscriptions and endless chests. Configuration rows name them, such as
// "GrowthFundStaticData/Saga".
#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

struct GrowthFundStaticData {
    LocalizationKey tabNameKey, titleKey;
    LocalizationKey descriptionKey; // {0}: the name on the fund's tab
    Text place;                     // the scenery behind the fund and its pop-up
    SpriteId progressIcon;

    static void Describe(Record<GrowthFundStaticData>& record);
};

struct MonthlySubscriptionTabletStaticData {
    SpriteId tabletSprite;

    static void Describe(Record<MonthlySubscriptionTabletStaticData>& record);
};

struct EndlessChestStaticData {
    SpriteId chestSprite;
    LocalizationKey unlockRequirementKey; // {0}: the stage that unlocks the chest

    static void Describe(Record<EndlessChestStaticData>& record);
};

} // namespace vettle
