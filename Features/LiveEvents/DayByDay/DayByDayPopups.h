#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

void ShowDayByDayInfo(ModelGuid eventId); // how it is played
// Ends the event with all that the player has not claimed, and tells him. None: that was refused, and nothing is over.
std::optional<Task<>> TryEndDayByDay(ModelGuid eventId, std::string previousScreen);
Task<> WelcomeToDayByDayAsync(ModelGuid eventId);

} // namespace vettle
