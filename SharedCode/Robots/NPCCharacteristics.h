#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct LevelCharacteristicsData;

struct NPCCharacteristics {
    NPCTemplateId templateId;
    List<Owned<LevelCharacteristicsData>> levelCharacteristics;
    bool isBoss = false;
    NpcUnitSize size{};

    static void Describe(Record<NPCCharacteristics>& record);
};

} // namespace vettle
