// The cards of day-by-day events and bosses, and what they say in front of the workshop.
#pragma once

#include "Platform/Values/ModelGuid.h"

namespace vettle {

class HubEntryDescriptor;
struct GameServices;

HubEntryDescriptor DescriptorOf(ModelGuid eventId); // a card is one event

void EnterEvents(GameServices& game);

} // namespace vettle
