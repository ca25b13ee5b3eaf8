#include "Services/StaticData/EventData.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

VETTLE_DESCRIBE(EventBundleStaticData, scenery, landmark, wagon, icon, chapterSprites, chapterSceneries, popupScenery,
                generalCard, featuredCard);

} // namespace vettle
