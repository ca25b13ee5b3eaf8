#pragma once

#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

struct PlayerPropertyAccountCreatedAt : TypedPlayerPropertyId<EpochTime> {
    static void Describe(Record<PlayerPropertyAccountCreatedAt>& record);
};

struct PlayerPropertyPlayerLevel : PlayerPropertyIdRoot {
    static void Describe(Record<PlayerPropertyPlayerLevel>& record);
};

struct PlayerPropertyMapSector : PlayerPropertyIdRoot {
    static void Describe(Record<PlayerPropertyMapSector>& record);
};

struct PlayerPropertyCurrency : PlayerPropertyIdRoot {
    static void Describe(Record<PlayerPropertyCurrency>& record);
};

struct PlayerPropertyAmountSpentIAP : TypedPlayerPropertyId<Fix64> {
    static void Describe(Record<PlayerPropertyAmountSpentIAP>& record);
};

struct PlayerPropertyAccountCreationDays : PlayerPropertyIdRoot {
    static void Describe(Record<PlayerPropertyAccountCreationDays>& record);
};

struct PlayerPropertyAccountActiveDays : PlayerPropertyIdRoot {
    static void Describe(Record<PlayerPropertyAccountActiveDays>& record);
};

struct PlayerPropertyDaysSinceLastLogin : PlayerPropertyIdRoot {
    static void Describe(Record<PlayerPropertyDaysSinceLastLogin>& record);
};

struct PlayerPropertyMapSectorMaxLevelAtDifficulty : PlayerPropertyIdRoot {
    MapSectorType sectorType{};
    LevelDifficulty difficulty{};

    static void Describe(Record<PlayerPropertyMapSectorMaxLevelAtDifficulty>& record);
};

struct PlayerPropertyNewbieEventState : PlayerPropertyIdRoot {
    static void Describe(Record<PlayerPropertyNewbieEventState>& record);
};

struct PlayerPropertyModuleLevel : PlayerPropertyIdRoot {
    ModuleTemplateId moduleId;

    static void Describe(Record<PlayerPropertyModuleLevel>& record);
};

} // namespace vettle
