#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Both end when the player has pressed the button. They close if their caller is cancelled.
Task<> ShowNoInternetConnectionPopupAsync(ByWaiter);
Task<> ShowAdditionalDataRequirePopupAsync(ByWaiter, int megabytes);

// Tells the player that the saved game was damaged and a new one begins. The game starts meanwhile.
Task<> ShowDamagedSaveAsync();

// Tells the player to restart the game. The pop-up can't be closed.
void OpenRestartPopup(std::exception_ptr reason);

} // namespace vettle
