// How funds, subscriptions and endless chests look. Rows of the configuration name them: "GrowthFundStaticData/Saga".
#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

struct GrowthFundStaticData {
    LocalizationKey tabNameKey, titleKey;
    LocalizationKey descriptionKey; // {0}: the name on its tab
    Text place;                     // a scenery behind the fund and its pop-up
    SpriteId progressIcon;

    static void Describe(Record<GrowthFundStaticData>& record);
};

struct MonthlySubscriptionTabletStaticData {
    SpriteId tabletSprite;

    static void Describe(Record<MonthlySubscriptionTabletStaticData>& record);
};

struct EndlessChestStaticData {
    SpriteId chestSprite;
    LocalizationKey unlockRequirementKey; // {0}: the stage that opens it

    static void Describe(Record<EndlessChestStaticData>& record);
};

} // namespace vettle
