#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// If the game ends during a lesson after a victory, the player may not have seen the result. The device remembers the
// victory, and the next game shows the result before the next lesson starts.
void RememberVictory(int stars); // for the map's current level
void ForgetVictory();
Task<> ShowUnseenVictoryAsync(ByWaiter);

} // namespace vettle
