#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct PlayerExperienceUpdatedMessage {
    int previousLevel = 0;
    int level = 0;
    int experience = 0; // the gained amount
    RewardSource rewardSource;
};

struct TrophyRoadRewardConsumedMessage {
    int level = 0;
    List<Poly<PlayerReward>> rewards; // as granted: blueprints may have become modules
};

} // namespace vettle
