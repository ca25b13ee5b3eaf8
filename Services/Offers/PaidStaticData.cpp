#include "Services/Offers/PaidStaticData.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

VETTLE_DESCRIBE(GrowthFundStaticData, tabNameKey, titleKey, descriptionKey, place, progressIcon);
VETTLE_DESCRIBE(MonthlySubscriptionTabletStaticData, tabletSprite);
VETTLE_DESCRIBE(EndlessChestStaticData, chestSprite, unlockRequirementKey);

} // namespace vettle
