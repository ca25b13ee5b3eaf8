#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(EventToClientLifecycle, NeverUsed = 0, Accepted, Finalised);

} // namespace vettle
