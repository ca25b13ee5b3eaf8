#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// What news has brought the player. A reward screen takes it as it is, and so knows what was done with it when it was
// shown before: nothing is done twice, however often it is told.
struct Granted {
    List<Poly<PlayerReward>> rewards = Empty;
    Text news = {};      // by its order; null: it is told this once
    bool isLate = false; // the bars have counted it already, and take nothing back
};

} // namespace vettle
