// Timelines from Content/Animations move the parts of a view. They can be played like other motions:
//
//     co_await Play(MotionOf(*this, "RoadAppears")).Ended();
//
// An animator plays the timelines of its states by itself.
#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/Core/Timeline.h"

namespace vettle {

class Node;

// The motion has no length if the timeline does not exist. Rows for missing parts or properties are logged and left
// out.
Motion MotionOf(Node& view, const std::string& timeline);
Motion MotionOf(Node& view, const Timeline& rows);
std::vector<std::string> TimelineProperties(); // the properties that a row can change

} // namespace vettle
