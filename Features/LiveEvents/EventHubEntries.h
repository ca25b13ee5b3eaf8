// Registers the cards, the battle mode and the workshop pop-ups of day-by-day events and boss fights.
#pragma once

#include "Platform/Values/ModelGuid.h"

namespace vettle {

class HubEntryDescriptor;
struct GameServices;

HubEntryDescriptor DescriptorOf(ModelGuid eventId); // identifies the event's card

void RegisterLiveEvents(GameServices& game);

} // namespace vettle
