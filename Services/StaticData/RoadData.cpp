#include "Services/StaticData/RoadData.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

VETTLE_DESCRIBE(TrophyRoadScrollItemData, background, titleKey, descriptionKey, lockedTooltipTitleKey,
                lockedTooltipDescriptionKey, showKey, toFeatureKey, classId);

} // namespace vettle
