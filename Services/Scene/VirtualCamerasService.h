#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/VirtualCamera.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class Text;

VETTLE_ENUM(CameraType, MainCamera = 0, BattleCamera);

// The camera of the workshop, the map or a battle, and its movements. A camera is destroyed with its scene.
class VirtualCamerasService : public Service {
public:
    void ChangeVirtualCamera(CameraType type); // switches to this camera; creates it if the scene has none
    void CleanUp() { _cameras.clear(); }

    Camera* GetMainCamera() const { return _mainCamera.Get(); }
    VirtualCamera* GetCurrentVirtualCamera() const { return _current.Get(); }
    TargetGroup& GetTargetGroup(); // created if the scene has none
    void SetUpCurrentCameraTargets(Node* follow, Node* lookAt);

    // The camera's initial field of view in degrees, and half of its initial visible height. On a screen of another
    // shape, the height is adjusted so that the visible width stays the same.
    float GetDefaultCameraFieldOfView() const { return _fieldOfView; }
    float GetDefaultOrthographicSize() const;
    float GetTargetOrthographicSize() const { return _targetOrthographicSize; } // the size at the end of the last zoom

    void ZoomPerspective(float fieldOfView, Duration length);
    void ZoomOrthographic(float size, Duration length);
    void SmoothFocusOnTarget(Vector2 target, Duration length);
    void TransposerOffset(Vector3 offset, Duration length); // relative to the followed node
    void ComposerOffset(Vector3 offset, Duration length);   // relative to the point that the camera looks at
    void ExtensionCameraOffset(Vector3 offset, Duration length);
    bool IsExtensionCameraOffsetAnimating() const { return _extensionOffset.IsPlaying(); }
    Vector3 GetCameraOffset() const;

    void Shake(const Text& signal, Duration length, float amplitude = 0); // amplitude 0: the default strength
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
