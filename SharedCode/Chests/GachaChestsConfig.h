#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct MetaResourcePrice;

struct GachaChestsConfig {
    Owned<MetaResourcePrice> gachaChestX1Price;
    Owned<MetaResourcePrice> gachaChestX2Price;
    int gachaChestX1DropCount = 0;
    int gachaChestX2DropCount = 0;
    ModuleTemplateId gachaChestTutorialRewardDropX1;
    ModuleTemplateId gachaChestTutorialRewardDropX2;
    bool gachaChestIsFreeDrop = false;
    ModelDuration gachaChestFreePeriodHours;
    int gachaChestPriority = 0;

    static void Describe(Record<GachaChestsConfig>& record);
};

} // namespace vettle
