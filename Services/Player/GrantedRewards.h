#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// Rewards that the player already owns and a reward screen shows. The id lets the screen find out what an earlier
// showing has done, such as turning blueprints into dust, so that it is never done twice.
struct GrantedRewards {
    List<Poly<PlayerReward>> rewards = Empty;
    Text newsId = {};    // in the `NewsFile`; null if the rewards are shown only once
    bool isLate = false; // the currency bars already include these rewards
};

} // namespace vettle
