#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct PlayerStatisticsBase {
    EpochTime createdAt;
    EpochTime lastLoginAt;
    int totalLogins = 0;
    int totalDesyncs = 0; // sessions that ended because the copies of client and server differed
    Text initialClientVersion;
    EpochTime lastImportAt;

    static void Describe(Record<PlayerStatisticsBase>& record);
};

} // namespace vettle
