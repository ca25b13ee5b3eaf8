#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct ModuleSaveData;

struct BlueprintSaveData {
    Text templateId;
    int count = 0;

    static void Describe(Record<BlueprintSaveData>& record);
};

struct InventoryData {
    List<Owned<ModuleSaveData>> modules = Empty;
    List<Owned<BlueprintSaveData>> blueprints = Empty;

    static void Describe(Record<InventoryData>& record);
};

struct DiscoveredModuleData {
    Text templateId;
    int rank = 0;

    static void Describe(Record<DiscoveredModuleData>& record);
};

} // namespace vettle
