// The speed curve of a movement.
#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
            InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
            InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce,
            InOutBounce);

// Converts a share of the time to a share of the way. Both go from 0 to 1.
double Eased(Ease ease, double share);

} // namespace vettle
