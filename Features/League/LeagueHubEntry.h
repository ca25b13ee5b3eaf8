#pragma once

#include "Features/Hub/HubEntry.h"

namespace vettle {

struct GameServices;

extern const HubEntryDescriptor kLeagueEntry; // a lesson may lead there

// Its card among the game's modes and beside the workshop, its season there, and its fights.
void EnterLeague(GameServices& game);

} // namespace vettle
