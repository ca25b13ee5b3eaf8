#include "Services/Scene/VirtualCamerasService.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Engine/UI/View.h"
#include "Platform/Values/Text.h"

namespace vettle {
namespace {

float ScreenAspect() {
    const Vector2 size = Screen::Current().Pixels();
    return size.x / size.y;
}

VirtualCamera& Create(CameraType type) {
    auto& camera = Build<VirtualCamera>(Stage::Current().scenes.Active(), ToName(type));
    camera.SetPosition({0, 0, -10});
    camera.followOffset = Vector3(0, 0, -10);
    camera.trackedObjectOffset = camera.offset = Vector3();
    return camera;
}

// How far the camera swings, compared with a strong blow.
float GetShakeStrength(const Text& signal) { return signal == Text("Light") ? 0.6f : 1; }

template <class T> Motion Slide(VirtualCamera& camera, T& field, const T& to, Duration length) {
    return ChangeTo([&field] { return field; }, to, length, [&field](const T& now) { field = now; })
        .Of(TargetOf(camera));
}

} // namespace

void VirtualCamerasService::ChangeVirtualCamera(CameraType type) {
    Handle<VirtualCamera>& camera = _cameras[type];
    if (!camera) camera = Create(type);
    _current = camera;
    Camera* const main = Screen::Current().MainCamera();
    _mainCamera = main;
    if (!main) return;
    if (!Brain()) main->Attach<CameraBrain>();
    SetUpCurrentCameraTargets(nullptr, nullptr);
    camera->priority = _cameraPriorityIndex++;
    _fieldOfView = camera->lens.fieldOfView;
    _defaultOrthographicSize = camera->lens.orthographicSize;
    _defaultAspect = ScreenAspect();
}

TargetGroup& VirtualCamerasService::GetTargetGroup() {
    if (!_targetGroup) _targetGroup = Build<TargetGroup>(Stage::Current().scenes.Active(), "CameraTargetGroup");
    return *_targetGroup;
}

void VirtualCamerasService::SetUpCurrentCameraTargets(Node* follow, Node* lookAt) {
    if (!_current) return;
    _current->follow = follow;
    _current->lookAt = lookAt;
}

float VirtualCamerasService::GetDefaultOrthographicSize() const {
    return _defaultOrthographicSize * _defaultAspect / ScreenAspect();
}

void VirtualCamerasService::ZoomPerspective(float fieldOfView, Duration length) {
    if (_current) _perspectiveZoom.Start(Slide(*_current, _current->lens.fieldOfView, fieldOfView, length));
}

void VirtualCamerasService::ZoomOrthographic(float size, Duration length) {
    _targetOrthographicSize = size;
    if (_current) _orthographicZoom.Start(Slide(*_current, _current->lens.orthographicSize, size, length));
}

void VirtualCamerasService::SmoothFocusOnTarget(Vector2 target, Duration length) {
    if (_current) _focus.Start(MoveTo(*_current, Vector3(target, _current->Position().z), length));
}

void VirtualCamerasService::TransposerOffset(Vector3 offset, Duration length) {
    if (_current && _current->followOffset) Play(Slide(*_current, *_current->followOffset, offset, length));
}

void VirtualCamerasService::ComposerOffset(Vector3 offset, Duration length) {
    if (_current && _current->trackedObjectOffset)
        _composerOffset.Start(Slide(*_current, *_current->trackedObjectOffset, offset, length));
}

void VirtualCamerasService::ExtensionCameraOffset(Vector3 offset, Duration length) {
    if (_current && _current->offset) _extensionOffset.Start(Slide(*_current, *_current->offset, offset, length));
}

Vector3 VirtualCamerasService::GetCameraOffset() const {
    return _current ? _current->offset.value_or(Vector3()) : Vector3();
}

void VirtualCamerasService::Shake(const Text& signal, Duration length, float amplitude) {
    if (!signal.IsEmpty() && Brain()) Brain()->Shake(length, amplitude * GetShakeStrength(signal));
}

void VirtualCamerasService::UpdatePostEffect(const std::string& effect, bool isOn) {
    if (!Brain()) return;
    if (isOn)
        Brain()->effects.insert(effect);
    else
        Brain()->effects.erase(effect);
}

} // namespace vettle
