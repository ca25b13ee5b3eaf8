#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct ModuleSharedData;
struct ModuleTemplateId;

// A module that the player owns.
struct ModuleSaveData {
    Text idRemoved{};
    int level = 0; // levels and ranks are counted from 0
    int rank = 0;
    ConfigPtr<ModuleSharedData> sharedData{};
    Text currentSkinIdRemoved{};
    int lastSeenSkinIndexRemoved = 0;

    const ModuleTemplateId& TemplateId() const;
    ModuleType Type() const;
    int DisplayLevel() const { return level + 1; }
    int DisplayRank() const { return rank + 1; }

    static void Describe(Record<ModuleSaveData>& record);
};

} // namespace vettle
