#pragma once

#include "Features/Hub/HubEntry.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

// A door for each tower, locked ones with what opens them.
std::vector<HubEntry> ListTowers(HubPresentableType place);

// To the menu of that tower. Nothing happens while it is locked.
void EnterTower(const TowerId& tower, bool isTutorialRequested = false);

} // namespace vettle
