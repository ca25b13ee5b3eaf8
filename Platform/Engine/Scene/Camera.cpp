#include "Platform/Engine/Scene/Camera.h"

#include "Platform/Engine/UI/Screen.h"

namespace vettle {

Transform Camera::ToPixels(Vector2 screen) const {
    const float scale = screen.y / 2 / orthographicSize;
    const Transform middle{{scale, 0}, {0, -scale}, screen * 0.5f};
    return middle * Transform::Of(Position(), rotation, {1, 1}).Inverse();
}

Vector2 Camera::WorldToScreen(Vector3 point) const {
    const Vector2 screen = Screen::Current().Pixels();
    const Vector2 pixel = ToPixels(screen)(point);
    return {pixel.x, screen.y - pixel.y};
}

Vector2 Camera::WorldToViewport(Vector3 point) const {
    const Vector2 screen = Screen::Current().Pixels();
    return WorldToScreen(point) * Vector2{1 / screen.x, 1 / screen.y};
}

Vector3 Camera::ScreenToWorld(Vector2 point) const {
    const Vector2 screen = Screen::Current().Pixels();
    return ToPixels(screen).Inverse()({point.x, screen.y - point.y});
}

void Camera::OnEnabled() { Screen::Current()._cameras.push_back(this); }
void Camera::OnDisabled() { std::erase(Screen::Current()._cameras, this); }

} // namespace vettle
