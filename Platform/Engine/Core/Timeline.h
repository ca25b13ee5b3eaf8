// Movements as rows of data. Platform/Engine/UI/Timelines.h plays them.
#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Ease.h"

namespace vettle {

struct TimelineRow {
    Duration start;
    Duration length;
    std::string part;     // name of a node below the view that plays the timeline; empty: the view itself
    std::string property; // "alpha", "scale", "x" ...
    // The end value, or the start and the end value. Without a start value, the movement starts from the current one.
    std::vector<float> numbers = {};
    std::vector<std::string> names = {}; // values that are names, such as colours and pictures
    Ease ease = Ease::OutQuad;
};

using Timeline = std::vector<TimelineRow>;

inline Duration LengthOf(const Timeline& rows) {
    Duration length;
    for (const TimelineRow& row : rows) length = std::max<Duration>(length, row.start + row.length);
    return length;
}

} // namespace vettle
