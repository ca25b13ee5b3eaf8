#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

VETTLE_ENUM(GachaChestDropType, DropX1 = 0, DropX2);

struct GachaChestData {
    EpochTime lastGiftClaimTime;
    int gachaChestNumberOfDrops = 1; // the number of the next drop; the tutorial determines the first two

    bool IsAvailableFreeDrop(EpochTime now, ModelDuration period) const { return now >= lastGiftClaimTime + period; }

    static void Describe(Record<GachaChestData>& record);
};

} // namespace vettle
