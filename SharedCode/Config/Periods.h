#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

// Counts the whole periods that have passed; 0 for a period without length. Calculates in single precision, because
// client and server must get the same result.
inline int CountPeriods(ModelDuration span, ModelDuration period) {
    if (period.milliseconds == 0) return 0;
    const float count = static_cast<float>(span.milliseconds) / static_cast<float>(period.milliseconds);
    constexpr float kLimit = 2147483648.0f;
    if (count >= kLimit) return std::numeric_limits<int>::max();
    return count <= -kLimit ? std::numeric_limits<int>::min() : static_cast<int>(count);
}

} // namespace vettle
