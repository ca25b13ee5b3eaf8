#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(CurrencyUpdateMethod, Add = 0, Set);

} // namespace vettle
