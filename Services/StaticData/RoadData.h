// The landmarks of the trophy road: what stands beside a level that opens something, and what the player reads of it.
#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

struct TrophyRoadScrollItemData {
    Text background; // Content/Sceneries/Landmarks/<background>.json
    LocalizationKey titleKey, descriptionKey;
    LocalizationKey lockedTooltipTitleKey, lockedTooltipDescriptionKey;
    LocalizationKey showKey, toFeatureKey; // what he can do now, on the screen that presents it, and its button
    int classId = 0;                       // of the modules that it opens; 0 for a feature

    static void Describe(Record<TrophyRoadScrollItemData>& record);
};

} // namespace vettle
