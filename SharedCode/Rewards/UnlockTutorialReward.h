#pragma once

#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

// Grants the reward for the tutorial of a new feature, once for each feature. `isGranted` is the saved flag for it.
ActionOutcome ClaimUnlockTutorialReward(PlayerModel& player, bool commit, bool& isGranted, const char* feature);

} // namespace vettle
