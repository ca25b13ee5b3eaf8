#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(MainTutorialPhase, None = 0, Tutorial_Phase_1, Tutorial_Phase_2, Tutorial_Phase_3, Tutorial_Phase_4,
            Tutorial_Phase_5, Tutorial_Phase_6, Tutorial_Phase_7);

} // namespace vettle
