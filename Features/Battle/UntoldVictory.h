#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// A fight is won with its last blow. Whoever is cut off in a lesson before he has seen that is told in the next game,
// before the next lesson: the device remembers it until he has.
void RememberVictory(int stars); // where the map stands
void ForgetVictory();
Task<> TellUntoldVictoryAsync(ByWaiter);

} // namespace vettle
