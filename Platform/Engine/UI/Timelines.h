// Timelines from Content/Animations move the parts of a view. Alone they are motions like any other:
//
//     co_await Play(MotionOf(*this, "RoadAppears")).Ended();
//
// An animator plays those that stand in its states by itself.
#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/Core/Timeline.h"

namespace vettle {

class Node;

// Lasts no time for a name that nobody has animated. What a row names and the view does not have is left out.
Motion MotionOf(Node& view, const std::string& timeline);
Motion MotionOf(Node& view, const Timeline& rows);
std::vector<std::string> TimelineProperties(); // what a row may change

} // namespace vettle
