#pragma once

#include "SharedCode/Player/ActionResult.h"

namespace vettle {

class Text;
struct PlayerModel;
struct TutorialStepRewardConfig;

namespace TutorialStepStateUtils {

// Replaces the player's robots, modules, currencies and progress by those of the step. The result is about the robot
// only. Everything else is replaced in any case.
ActionOutcome Apply(PlayerModel& player, const TutorialStepRewardConfig& step, const Text& newRobotId,
                    const Text& newRobotName);

} // namespace TutorialStepStateUtils
} // namespace vettle
