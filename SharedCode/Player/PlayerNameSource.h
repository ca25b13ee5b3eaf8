#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(PlayerNameSource, Default = 0, Lore, ManualByAdmin, GameCenter, GooglePlay);

} // namespace vettle
