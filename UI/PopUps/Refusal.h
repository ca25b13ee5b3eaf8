#pragma once

#include "Platform/Model/ActionOutcome.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {

// Tells the player why an action was refused. The action has changed nothing.
PopupHandle<ErrorPopUp> ShowRefusal(ActionOutcome outcome);

} // namespace vettle
