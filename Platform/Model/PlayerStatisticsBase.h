#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct PlayerStatisticsBase {
    EpochTime createdAt;
    EpochTime lastLoginAt;
    int totalLogins = 0;
    int totalDesyncs = 0; // sessions ended because client and server disagreed
    Text initialClientVersion;
    EpochTime lastImportAt;

    static void Describe(Record<PlayerStatisticsBase>& record);
};

} // namespace vettle
