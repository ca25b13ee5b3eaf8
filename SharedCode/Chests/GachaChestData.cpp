#include "SharedCode/Chests/GachaChestData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void GachaChestData::Describe(Record<GachaChestData>& record) {
    record.Member(1, "_lastGiftClaimTime", &GachaChestData::lastGiftClaimTime);
    record.Member(2, "GachaChestNumberOfDrops", &GachaChestData::gachaChestNumberOfDrops);
}

} // namespace vettle
