// What moves when, as rows of data. Platform/Engine/UI/Timelines.h plays them.
#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Ease.h"

namespace vettle {

struct TimelineRow {
    Duration start;
    Duration length;
    std::string part;     // below the view that plays it; none: the view itself
    std::string property; // "alpha", "scale", "x" ...
    // To this value, or from the first to the second. Without a first one it begins where the part is then.
    std::vector<float> numbers = {};
    std::vector<std::string> names = {}; // of colours and pictures
    Ease ease = Ease::OutQuad;
};

using Timeline = std::vector<TimelineRow>;

inline Duration LengthOf(const Timeline& rows) {
    Duration length;
    for (const TimelineRow& row : rows) length = std::max<Duration>(length, row.start + row.length);
    return length;
}

} // namespace vettle
