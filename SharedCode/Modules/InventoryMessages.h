#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct BlueprintSaveData;
struct ModuleSaveData;

struct ModuleCreatedMessage {
    Ref<const ModuleSaveData> saveData;
};

struct BlueprintUpdateMessage { // `saveData` has the new count
    Ref<const BlueprintSaveData> saveData;
};

struct ModuleLevelUpMessage {
    ModuleTemplateId moduleTemplateId;
};

struct ModuleLevelResetMessage {
    List<ModuleTemplateId> moduleIds;
};

struct ModuleRankUpMessage {
    ModuleTemplateId moduleTemplateId;
};

} // namespace vettle
