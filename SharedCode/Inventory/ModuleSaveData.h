#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct ModuleSharedData;

struct ModuleSaveData {
    Text idRemoved;
    int level = 0;
    int rank = 0;
    ConfigPtr<ModuleSharedData> sharedData;
    Text currentSkinId_removed;
    int lastSeenSkinIndex_removed = 0;

    static void Describe(Record<ModuleSaveData>& record);
};

} // namespace vettle
