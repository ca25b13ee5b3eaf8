#pragma once

#include "Features/Hub/HubEntry.h"

namespace vettle {

class WorkshopSteps;

// Its card among the game's modes and beside the workshop. A lesson may lead there.
extern const HubEntryDescriptor kLeagueEntry;
std::vector<HubEntry> ListLeague(HubPresentableType place);
void ListenToLeague(Behaviour& listener, std::function<void()> refresh);

} // namespace vettle
