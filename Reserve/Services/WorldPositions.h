// From the screen to the world and back. A point of the screen is counted in pixels from its lower left corner, and the
// main camera looks at the world where no other is named.
#pragma once

#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

class Camera;
class Node;

Vector2 GetWorldPositionFromUI(Vector2 screenPosition, const Camera* worldCamera = nullptr);
Vector2 GetMouseWorldPosition(const Camera* worldCamera = nullptr); // under the pointer

// Where a place of the world is seen, in that widget's own units.
Vector2 GetWorldUIPosition(Vector2 worldPosition, const Node& parent, const Camera* worldCamera = nullptr);

} // namespace vettle
