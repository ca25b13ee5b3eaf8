// How a movement gathers speed and loses it.
#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
            InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
            InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce,
            InOutBounce);

// Of the way, for a share of the time; both begin at 0 and end at 1.
double Eased(Ease ease, double share);

} // namespace vettle
