#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"

namespace vettle {

struct TrophyRoadData {
    int playerLevel = 1;
    int currentPlayerExperience = 0;
    List<int> unlockedModuleClasses{1};
    int maxLevelConsumedRewards = 0;

    static void Describe(Record<TrophyRoadData>& record);
};

} // namespace vettle
