#include "SharedCode/Modules/ModuleSaveData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

const ModuleTemplateId& ModuleSaveData::TemplateId() const { return sharedData->templateId; }
ModuleType ModuleSaveData::Type() const { return sharedData->type; }

void ModuleSaveData::Describe(Record<ModuleSaveData>& record) {
    record.Member(2, "id_removed", &ModuleSaveData::idRemoved).BeforeVersion(16);
    record.Member(3, "level", &ModuleSaveData::level);
    record.Member(5, "rank", &ModuleSaveData::rank);
    record.Member(7, "sharedData", &ModuleSaveData::sharedData);
    record.Member(8, "currentSkinId_removed", &ModuleSaveData::currentSkinIdRemoved).BeforeVersion(16);
    record.Member(9, "lastSeenSkinIndex_removed", &ModuleSaveData::lastSeenSkinIndexRemoved).BeforeVersion(16);
}

} // namespace vettle
