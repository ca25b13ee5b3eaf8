#include "SharedCode/Inventory/InventoryData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Inventory/InventoryMessages.h"
#include "SharedCode/Inventory/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void BlueprintSaveData::Describe(Record<BlueprintSaveData>& record) {
    record.Member(1, "templateId", &BlueprintSaveData::templateId);
    record.Member(2, "count", &BlueprintSaveData::count);
}

void InventoryData::Describe(Record<InventoryData>& record) {
    record.Member(1, "modules", &InventoryData::modules);
    record.Member(3, "blueprints", &InventoryData::blueprints);
}

void DiscoveredModuleData::Describe(Record<DiscoveredModuleData>& record) {
    record.Member(1, "templateId", &DiscoveredModuleData::templateId);
    record.Member(2, "rank", &DiscoveredModuleData::rank);
}

} // namespace vettle
