#pragma once

#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct RobotSaveData;

struct RobotCreatedMessage {
    Ref<const RobotSaveData> saveData;
    int analyticsItemId = 0;
};

struct UpdateSquadMessage {
    Text robotId;
    int squadIndex = 0;
};

} // namespace vettle
