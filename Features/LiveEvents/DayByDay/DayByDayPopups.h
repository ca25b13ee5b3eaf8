#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

void ShowDayByDayInfo(ModelGuid eventId); // the rules
// Ends the event, claims all remaining rewards and shows them. No value: the action was refused, and the event
// continues.
std::optional<Task<>> TryEndDayByDay(ModelGuid eventId, std::string previousScreen);
Task<> WelcomeToDayByDayAsync(ModelGuid eventId);

} // namespace vettle
