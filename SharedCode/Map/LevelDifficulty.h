#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(LevelDifficulty, Easy = 0, Normal, Hard);

} // namespace vettle
