#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

// Intervals are counted from 1970, so a daily interval always ends at midnight UTC.
inline EpochTime EndOfInterval(EpochTime time, ModelDuration interval) {
    const std::int64_t whole = interval.milliseconds == 0 ? 0 : time.milliseconds / interval.milliseconds;
    return EpochTime() + interval * (whole + 1);
}

} // namespace vettle
