// Ways through points, without corners.
#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

class Node;

// A Catmull-Rom curve, with as many points from each to the next.
std::vector<Vector2> SmoothPath(const std::vector<Vector2>& through, int resolution = 10);

// From the parent's pivot, at an even speed: the ease of the motion is that of the whole way.
Motion MoveAlong(Node& node, const std::vector<Vector2>& path, Duration length);

} // namespace vettle
