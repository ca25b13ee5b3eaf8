#pragma once

#include "Services/Shop/ShopService.h"

namespace vettle {

class WorkshopSteps;

ShopSectionNotificationType BadgeOfFabricator(const PlayerModel& player);

// Registers the section with the machines, and the messages of their events in the workshop.
void RegisterChests(ShopService& shop, WorkshopSteps& steps);

} // namespace vettle
