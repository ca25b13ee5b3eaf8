#pragma once

#include "Platform/Values/List.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct CheatRewardsResolvedMessage {
    List<Poly<PlayerReward>> rewards; // what the cheat really granted
};

} // namespace vettle
