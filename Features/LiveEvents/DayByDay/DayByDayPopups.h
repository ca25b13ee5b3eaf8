#pragma once

#include "Platform/Values/ModelGuid.h"

namespace vettle {

void ShowDayByDayInfo(ModelGuid eventId); // how it is played
// Ends the event with all that the player has not claimed. `onClosed` runs when he has seen it.
void ShowDayByDayEnd(ModelGuid eventId, std::string previousScreen, std::function<void()> onClosed);
void ShowDayByDayWelcome(ModelGuid eventId);

} // namespace vettle
