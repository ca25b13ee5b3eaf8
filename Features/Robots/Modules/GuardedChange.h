#pragma once

#include "Platform/Model/ActionOutcome.h"

namespace vettle {

// Returns whether the screen may continue after an action. If the action was refused, the player sees an error. During
// a lesson the refusal is ignored, unless `isToldInTutorial` is true.
bool GoesOnAfter(ActionOutcome outcome, bool isToldInTutorial = false);

} // namespace vettle
