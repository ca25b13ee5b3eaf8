#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/VirtualCamera.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class Text;

VETTLE_ENUM(CameraType, MainCamera = 0, BattleCamera);

// The camera of the hub, of the map or of a battle, and how it moves. One of another scene is forgotten with its scene.
class VirtualCamerasService : public Service {
public:
    void ChangeVirtualCamera(CameraType type); // makes it when the scene has none; the last one asked for is shown
    void CleanUp() { _cameras.clear(); }

    Camera* GetMainCamera() const { return _mainCamera.Get(); }
    VirtualCamera* GetCurrentVirtualCamera() const { return _current.Get(); }
    TargetGroup& GetTargetGroup(); // made when the scene has none
    void SetUpCurrentCameraTargets(Node* follow, Node* lookAt);

    // What the camera began with: in degrees, and half of the height that is seen. On a screen of another shape the
    // second keeps the width.
    float GetDefaultCameraFieldOfView() const { return _fieldOfView; }
    float GetDefaultOrthographicSize() const;
    float GetTargetOrthographicSize() const { return _targetOrthographicSize; } // where the last zoom leads

    void ZoomPerspective(float fieldOfView, Duration length);
    void ZoomOrthographic(float size, Duration length);
    void SmoothFocusOnTarget(Vector2 target, Duration length);
    void TransposerOffset(Vector3 offset, Duration length); // from what it follows
    void ComposerOffset(Vector3 offset, Duration length);   // of where it looks
    void ExtensionCameraOffset(Vector3 offset, Duration length);
    bool IsExtensionCameraOffsetAnimating() const { return _extensionOffset.IsPlaying(); }
    Vector3 GetCameraOffset() const;

    void Shake(const Text& signal, Duration length, float amplitude = 0); // 0 keeps the usual one
    void UpdatePostEffect(const std::string& effect, bool isOn);

private:
    CameraBrain* Brain() const { return _mainCamera ? _mainCamera->Find<CameraBrain>() : nullptr; }

    std::map<CameraType, Handle<VirtualCamera>> _cameras;
    Handle<VirtualCamera> _current;
    Handle<Camera> _mainCamera;
    Handle<TargetGroup> _targetGroup;
    int _cameraPriorityIndex = 0;
    float _fieldOfView = 0;
    float _defaultOrthographicSize = 0;
    float _defaultAspect = 1;
    float _targetOrthographicSize = 0;
    LatestTween _composerOffset, _perspectiveZoom, _focus, _extensionOffset, _orthographicZoom;
};

} // namespace vettle
