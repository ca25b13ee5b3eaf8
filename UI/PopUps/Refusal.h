#pragma once

#include "Platform/Model/ActionOutcome.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {

// Tells the player why the rules have refused what he wanted. Nothing was changed.
PopupHandle<ErrorPopUp> ShowRefusal(ActionOutcome outcome);

} // namespace vettle
