// A landmark beside a level of the trophy road that unlocks something, and its texts.
#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

struct TrophyRoadScrollItemData {
    Text background; // Content/Sceneries/Landmarks/<background>.json
    LocalizationKey titleKey, descriptionKey;
    LocalizationKey lockedTooltipTitleKey, lockedTooltipDescriptionKey;
    // For the screen that presents the unlock: what the player can do now, and the button.
    LocalizationKey showKey, toFeatureKey;
    int classId = 0; // the class of the modules that the level unlocks; 0: it unlocks a feature

    static void Describe(Record<TrophyRoadScrollItemData>& record);
};

} // namespace vettle
