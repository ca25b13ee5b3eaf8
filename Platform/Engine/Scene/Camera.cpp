#include "Platform/Engine/Scene/Camera.h"

#include "Platform/Engine/UI/Screen.h"

namespace vettle {

Transform Camera::ToPixels(Vector2 screen) const {
    const float scale = screen.y / 2 / orthographicSize;
    const Transform middle{{scale, 0}, {0, -scale}, screen * 0.5f};
    return middle * Transform::Of(Position(), rotation, {1, 1}).Inverse();
}

void Camera::OnEnabled() { Screen::Current()._cameras.push_back(this); }
void Camera::OnDisabled() { std::erase(Screen::Current()._cameras, this); }

} // namespace vettle
