#pragma once

#include "SharedCode/Player/ActionResult.h"

namespace vettle {

class Text;
struct PlayerModel;
struct TutorialStepRewardConfig;

namespace TutorialStepStateUtils {

// Replaces all that the player has. The result tells only whether the robot became what it should be; the rest is done
// either way.
ActionOutcome Apply(PlayerModel& player, const TutorialStepRewardConfig& step, const Text& newRobotId,
                    const Text& newRobotName);

} // namespace TutorialStepStateUtils
} // namespace vettle
