#include "Reserve/Services/WorldPositions.h"

#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

static Transform WorldToPixels(const Camera* camera) {
    const Screen& screen = Screen::Current();
    return camera ? camera->ToPixels(screen.Pixels()) : screen.ToPixels(Stage::Current().Root());
}

static Vector2 Flipped(Vector2 point) { return {point.x, Screen::Current().Pixels().y - point.y}; }

Vector2 GetWorldPositionFromUI(Vector2 screenPosition, const Camera* worldCamera) {
    return WorldToPixels(worldCamera).Inverse()(Flipped(screenPosition));
}

Vector2 GetMouseWorldPosition(const Camera* worldCamera) {
    return GetWorldPositionFromUI(Screen::Current().events->GetInput().PointerPosition(), worldCamera);
}

Vector2 GetWorldUIPosition(Vector2 worldPosition, const Node& parent, const Camera* worldCamera) {
    return Screen::Current().ToLocal(parent, Flipped(WorldToPixels(worldCamera)(worldPosition)));
}

} // namespace vettle
