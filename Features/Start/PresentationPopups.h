#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Both end when the player has pressed their button, and go with whoever waits for them.
Task<> ShowNoInternetConnectionPopupAsync(ByWaiter);
Task<> ShowAdditionalDataRequirePopupAsync(ByWaiter, int megabytes);

} // namespace vettle
