#include "SharedCode/Inventory/ModuleSaveData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

void ModuleSaveData::Describe(Record<ModuleSaveData>& record) {
    record.Member(2, "id_removed", &ModuleSaveData::idRemoved).BeforeVersion(16);
    record.Member(3, "level", &ModuleSaveData::level);
    record.Member(5, "rank", &ModuleSaveData::rank);
    record.Member(7, "sharedData", &ModuleSaveData::sharedData);
    record.Member(8, "currentSkinId_removed", &ModuleSaveData::currentSkinId_removed).BeforeVersion(16);
    record.Member(9, "lastSeenSkinIndex_removed", &ModuleSaveData::lastSeenSkinIndex_removed).BeforeVersion(16);
}

} // namespace vettle
