#pragma once

#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

// The present that a player gets once for each feature when its tutorial has shown it.
ActionOutcome ClaimUnlockTutorialReward(PlayerModel& player, bool commit, bool& isGranted, const char* feature);

} // namespace vettle
