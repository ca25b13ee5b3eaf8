#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(LevelModes, PVE = 0, Tutorial = 2, Tournament, Tower, BossFight);

} // namespace vettle
