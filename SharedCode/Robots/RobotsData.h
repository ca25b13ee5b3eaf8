#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct RobotSaveData;

struct RobotsData {
    List<Owned<RobotSaveData>> robots = Empty;

    static void Describe(Record<RobotsData>& record);
};

} // namespace vettle
