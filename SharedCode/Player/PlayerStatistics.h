#pragma once

#include "Platform/Model/PlayerStatisticsBase.h"

namespace vettle {

struct PlayerModel;

struct PlayerStatistics : PlayerStatisticsBase {
    int totalActiveDays = 0;
    EpochTime lastLoginDate; // of the latest session start

    // Increases `totalActiveDays` if a new day (UTC) has started since the previous session. Returns true if it has.
    bool CalculateTotalActiveDays(const PlayerModel& player);

    static void Describe(Record<PlayerStatistics>& record);
};

} // namespace vettle
