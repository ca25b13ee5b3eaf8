#pragma once

#include "SharedCode/Config/Ids.h"

namespace vettle {

struct GameServices;

// A door for each tower in the hub of battles, locked ones with what opens them, and the fight behind it.
void EnterTowers(GameServices& game);

// To the menu of that tower. Nothing happens while it is locked.
void EnterTower(const TowerId& tower);

} // namespace vettle
