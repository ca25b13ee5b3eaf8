#include "Gameplay/BattleViews/BattleCamera.h"

#include "Gameplay/BattleViews/BattleLooks.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/GameServices.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Scene/VirtualCamerasService.h"

namespace vettle {
namespace {

constexpr float kCameraDistance = 10; // in metres
constexpr float kImpactAngle = 4;     // degrees; when a blow lands, the view starts narrower by this angle

// the field of view in degrees that shows these distances from the middle to the edges, in metres
float GetFieldOfView(Vector2 half) {
    const Vector2 pixels = Screen::Current().Pixels();
    return ToDegrees(2 * std::atan(std::max(half.y, half.x * pixels.y / pixels.x) / kCameraDistance));
}

VirtualCamera* CurrentCamera() { return Services().cameras.GetCurrentVirtualCamera(); }

} // namespace

void BattleCamera::FitScreen() {
    VirtualCamera* const camera = CurrentCamera();
    if (!camera || isHeld || _zoom.IsPlaying()) return;
    camera->lens.isOrthographic = false;
    camera->lens.fieldOfView = GetFieldOfView(referenceReach);
}

void BattleCamera::ZoomTo(const Box& place, Vector2 focus, const AbilityStaticData& look) {
    VirtualCamera* const camera = CurrentCamera();
    if (!camera) return;
    const float defaultAngle = camera->lens.fieldOfView;
    const Vector2 aside = focus - place.Centre();
    _pan.Kill();
    camera->SetPosition(Vector3(focus, camera->Position().z));
    const float frozen = std::clamp(GetFieldOfView(place.Size() * 0.5f + Vector2{std::abs(aside.x), std::abs(aside.y)}),
                                    defaultAngle - GetBattleEffect().zoom, defaultAngle);
    camera->lens.fieldOfView = frozen - kImpactAngle; // at once, because other views read the free space in this frame
    _zoom.Start(ChangeFrom(frozen - kImpactAngle, frozen, Seconds(0.2), [camera](float now) {
                    camera->lens.fieldOfView = now;
                }).Of(TargetOf(*camera)));
    VirtualCamerasService& cameras = Services().cameras;
    const Vector3 from = look.originCameraOffset;
    cameras.ExtensionCameraOffset(from, {});
    cameras.ExtensionCameraOffset(from + look.cameraOffset + look.cameraBodyFollowOffset, Seconds(look.duration));
    cameras.Shake(look.cameraSourceAsset, Seconds(look.duration), Services().timeScale.IsTimeSpeedUp() ? 0.03f : 0.06f);
}

void BattleCamera::Return(Duration length) {
    VirtualCamera* const camera = CurrentCamera();
    if (!camera) return;
    _pan.Start(MoveTo(*camera, Vector3(0, 0, camera->Position().z), length));
    _zoom.Start(ChangeTo([camera] { return camera->lens.fieldOfView; }, GetFieldOfView(referenceReach), length,
                         [camera](float now) { camera->lens.fieldOfView = now; })
                    .Of(TargetOf(*camera)));
    Services().cameras.ExtensionCameraOffset({}, length);
}

void BattleCamera::ReturnImmediately() {
    isHeld = false;
    VirtualCamera* const camera = CurrentCamera();
    if (!camera) return;
    _pan.Kill();
    _zoom.Kill();
    camera->SetPosition({0, 0, camera->Position().z});
    Services().cameras.ExtensionCameraOffset({}, {});
}

} // namespace vettle
