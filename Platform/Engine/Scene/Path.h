// Smooth paths through points.
#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

class Node;

// Returns a Catmull-Rom curve with `resolution` steps from each point to the next.
std::vector<Vector2> SmoothPath(const std::vector<Vector2>& through, int resolution = 10);

// The path is relative to the parent's pivot. The speed does not depend on the distance between its points.
Motion MoveAlong(Node& node, const std::vector<Vector2>& path, Duration length);

} // namespace vettle
