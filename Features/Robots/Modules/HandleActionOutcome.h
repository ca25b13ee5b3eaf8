#pragma once

#include "Platform/Model/ActionOutcome.h"

namespace vettle {

// Returns whether the screen may continue after an action. If the action was refused, the player sees an error. During
// a lesson the refusal is ignored, unless `isShownInTutorial` is true.
bool HandleActionOutcome(ActionOutcome outcome, bool isShownInTutorial = false);

} // namespace vettle
