#pragma once

#include "Features/Hub/HubEntry.h"

namespace vettle {

struct GameServices;

extern const HubEntryDescriptor kLeagueEntry; // lessons can lead the player to it

// Registers the league's battle mode, its workshop steps, and its cards in the hub and the workshop.
void RegisterLeague(GameServices& game);

} // namespace vettle
