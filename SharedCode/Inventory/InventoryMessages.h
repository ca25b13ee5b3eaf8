#pragma once

#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct BlueprintSaveData;
struct ModuleSaveData;

struct ModuleCreatedMessage {
    Ref<const ModuleSaveData> saveData;
};

struct BlueprintUpdateMessage { // the new count stands in the record
    Ref<const BlueprintSaveData> saveData;
};

struct ModuleLevelUpMessage {
    ModuleTemplateId moduleTemplateId;
};

struct ModuleRankUpMessage {
    ModuleTemplateId moduleTemplateId;
};

} // namespace vettle
