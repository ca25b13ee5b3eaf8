#pragma once

#include "Services/Shop/ShopService.h"

namespace vettle {

class WorkshopSteps;

ShopSectionNotificationType BadgeOfFabricator(PlayerModel& player);

// Where the game's services are created: the section with the machines, and what their events tell in the workshop.
void EnterChests(ShopService& shop, WorkshopSteps& steps);

} // namespace vettle
