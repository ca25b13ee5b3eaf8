#include "SharedCode/Chests/GachaChestsConfig.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

void GachaChestsConfig::Describe(Record<GachaChestsConfig>& record) {
    record.Member(1, "GachaChestX1Price", &GachaChestsConfig::gachaChestX1Price);
    record.Member(2, "GachaChestX2Price", &GachaChestsConfig::gachaChestX2Price);
    record.Member(3, "GachaChestX1DropCount", &GachaChestsConfig::gachaChestX1DropCount);
    record.Member(4, "GachaChestX2DropCount", &GachaChestsConfig::gachaChestX2DropCount);
    record.Member(5, "GachaChestTutorialRewardDropX1", &GachaChestsConfig::gachaChestTutorialRewardDropX1);
    record.Member(6, "GachaChestTutorialRewardDropX2", &GachaChestsConfig::gachaChestTutorialRewardDropX2);
    record.Member(7, "GachaChestIsFreeDrop", &GachaChestsConfig::gachaChestIsFreeDrop);
    record.Member(8, "GachaChestFreePeriodHours", &GachaChestsConfig::gachaChestFreePeriodHours);
    record.Member(9, "GachaChestPriority", &GachaChestsConfig::gachaChestPriority);
}

} // namespace vettle
