#include "Reserve/UI/ScreenFitting.h"

#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/VideoPlayer.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/UpdateService.h"

namespace vettle {

static float ScreenAspect() {
    const Vector2 pixels = Screen::Current().Pixels();
    return pixels.x / pixels.y;
}

void AdaptiveCamera::SetOrthographicSize(float size) {
    if (std::exchange(_orthographicSize, size) != size) RefreshCamera();
}

void AdaptiveCamera::SetFieldOfView(float degrees) {
    if (std::exchange(_fieldOfView, degrees) != degrees) RefreshCamera();
}

void AdaptiveCamera::RefreshCamera() {
    constexpr float kTwoHalves = 2.05f; // a little more than 2, so that nothing is cut off
    Lens& lens = _camera.lens;
    lens.aspect = ScreenAspect();
    lens.fieldOfView = ToDegrees(kTwoHalves * std::atan(std::tan(ToRadians(_fieldOfView / 2)) / lens.aspect));
    lens.orthographicSize = _orthographicSize / lens.aspect;
}

void AdaptiveCamera::OnUpdate() {
    if (enabled && _camera.lens.aspect != ScreenAspect()) RefreshCamera();
}

void VideoScaler::OnStart() {
    const auto* const player = Owner().Find<VideoPlayer>();
    if (!player || !player->Clip()) return;
    const float video = player->Clip()->size.x / player->Clip()->size.y;
    const float screen = ScreenAspect();
    Owner().scale = video > screen ? Vector3(1, screen / video, 1) : Vector3(video / screen, 1, 1);
}

void SpriteRendererToRectTransformFitter::ForceFit() {
    if (!_rectTransform) return;
    _lastSize = _rectTransform->Size();
    for (const auto& [renderer, border, offset] : _spriteRenderers) {
        if (!renderer) continue;
        renderer->SetPosition(Owner().Position() + Vector3(offset));
        const Vector2 size = _lastSize + border;
        renderer->SetSize({size.x / renderer->scale->x, size.y / renderer->scale->y});
    }
}

void SpriteRendererToRectTransformFitter::OnUpdate() {
    if (!_rectTransform || (_rectTransform->Size() - _lastSize).Length() < 0.00001f) return;
    ForceFit();
    onSizeChanged.Raise();
}

void GyroParallaxEffect::OnCreated() { Listen<&GyroParallaxEffect::MoveImages>(Services().update.onUpdate); }

void GyroParallaxEffect::OnStart() {
    if (Services().engine.input.gyroscope.isPresent) Services().input.SetGyroState(true);
}

void GyroParallaxEffect::MoveImages() {
    if (!Owner().IsActive() || !Services().engine.input.gyroscope.isPresent) return;
    const Vector3 rate = Services().input.GetRotationRateUnbiased();
    const Screen& screen = Screen::Current();
    const float side = screen.isTurnedLeft ? 1 : -1;
    const bool isLying = screen.GetOrientation() == Orientation::Landscape;
    const Vector3 way = isLying ? Vector3(-rate.y * side, rate.x * side, rate.z) : rate;
    for (const auto& [image, speed] : _images)
        if (image) image->anchoredPosition = image->anchoredPosition + way * speed;
}

} // namespace vettle
