#pragma once

#include "SharedCode/Config/Ids.h"

namespace vettle {

struct GameServices;

// Registers the towers' battle mode and adds a card for each tower to the hub.
void RegisterTowers(GameServices& game);

// Opens the tower's menu. Does nothing while the tower is locked.
void EnterTower(const TowerId& tower);

} // namespace vettle
