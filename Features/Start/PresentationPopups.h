#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Both end when the player has pressed their button, and go with whoever waits for them.
Task<> ShowNoInternetConnectionPopupAsync(ByWaiter);
Task<> ShowAdditionalDataRequirePopupAsync(ByWaiter, int megabytes);

// His saved game was damaged, and a new one begins. The start goes on meanwhile.
Task<> TellOfDamagedSaveAsync();

// Says that only a new start helps, and stays until the player leaves the game. The log knows the reason.
void OpenRestartPopup(std::exception_ptr reason);

} // namespace vettle
