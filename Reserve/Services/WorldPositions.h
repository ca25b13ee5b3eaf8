// Converts positions between the screen and the world. A position on the screen is in pixels from the lower left
// corner. If `worldCamera` is null, the main camera is used.
#pragma once

#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

class Camera;
class Node;

Vector2 GetWorldPositionFromUI(Vector2 screenPosition, const Camera* worldCamera = nullptr);
Vector2 GetMouseWorldPosition(const Camera* worldCamera = nullptr); // under the pointer

// Where a position in the world appears on the screen, in the units of `parent`.
Vector2 GetWorldUIPosition(Vector2 worldPosition, const Node& parent, const Camera* worldCamera = nullptr);

} // namespace vettle
