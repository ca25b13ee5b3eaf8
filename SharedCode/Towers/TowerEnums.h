#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(TowerRoomType, General = 0, Boss);
VETTLE_ENUM(TowerRoomsSourceType, General = 0, Rock, Paper, Scissor);

} // namespace vettle
