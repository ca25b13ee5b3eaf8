#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(LocationId, Workshop = 0, Map);

} // namespace vettle
