#pragma once

#include "Platform/Model/ActionOutcome.h"

namespace vettle {

// Whether a screen goes on after it has asked for a change of the player. A refusal is told to him, but for a tutorial:
// that goes on as if nothing had happened.
bool GoesOnAfter(ActionOutcome outcome, bool isToldInTutorial = false);

} // namespace vettle
