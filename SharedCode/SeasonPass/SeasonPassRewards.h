#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct SeasonPassPremiumReward : PlayerReward {
    int chapterIndex = 0;
    int extraPoints = 0;

    static void Describe(Record<SeasonPassPremiumReward>& record);
};

} // namespace vettle
