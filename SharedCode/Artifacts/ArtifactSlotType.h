#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(ArtifactSlotType, Chip = 0, Pump, Plate, Battery, Storage, Optic);

} // namespace vettle
