#pragma once

#include "Platform/Model/PlayerStatisticsBase.h"

namespace vettle {

struct PlayerModel;

struct PlayerStatistics : PlayerStatisticsBase {
    int totalActiveDays = 0;
    EpochTime lastLoginDate; // of the latest session start

    // Counts a new day (UTC) since the previous session. True if it did.
    bool CalculateTotalActiveDays(const PlayerModel& player);

    static void Describe(Record<PlayerStatistics>& record);
};

} // namespace vettle
