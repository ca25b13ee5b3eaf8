#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

// How many whole periods have passed, in single precision like everywhere: client and server must count alike. None of
// a period without length.
inline int CountPeriods(ModelDuration span, ModelDuration period) {
    if (period.milliseconds == 0) return 0;
    const float count = static_cast<float>(span.milliseconds) / static_cast<float>(period.milliseconds);
    constexpr float kLimit = 2147483648.0f;
    if (count >= kLimit) return std::numeric_limits<int>::max();
    return count <= -kLimit ? std::numeric_limits<int>::min() : static_cast<int>(count);
}

} // namespace vettle
