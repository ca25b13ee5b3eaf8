#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

VETTLE_ENUM(GachaChestDropType, DropX1 = 0, DropX2);

struct GachaChestData {
    EpochTime lastGiftClaimTime;
    int gachaChestNumberOfDrops = 1; // of the next one; the first two are the tutorial's

    bool IsAvailableFreeDrop(EpochTime now, ModelDuration period) const { return now >= lastGiftClaimTime + period; }

    static void Describe(Record<GachaChestData>& record);
};

} // namespace vettle
