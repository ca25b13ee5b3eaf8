// Cameras that only say what they would show. The one of the highest priority lends its view to the real camera.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

struct Lens {
    bool isOrthographic = true;
    float orthographicSize = 5; // half of what is seen of the height, in units of the world
    float fieldOfView = 60;     // degrees
    float aspect = 16.0f / 9;
    float nearPlane = 0.3f;

    float HalfHeight(float distance) const;
};

class VirtualCamera : public Node {
public:
    int priority = 0;
    Lens lens;
    Handle<Node> follow;
    Handle<Node> lookAt;
    std::optional<Vector3> followOffset;        // of a camera with a body
    std::optional<Vector3> trackedObjectOffset; // of one that aims
    std::optional<Vector3> offset;              // of one with an offset of its own

    Vector3 Place() const;
};

// Members pull the node's place towards them by their weight. It dies with its scene.
class TargetGroup : public Node {
public:
    void AddMember(Node& member, float weight, float radius) { _members.push_back({member, weight, radius}); }
    void Clear() { _members.clear(); }

private:
    struct Member {
        Handle<Node> node;
        float weight;
        float radius;
    };

    void OnLateUpdate() override;

    std::vector<Member> _members;
};

// On the main camera: shows the virtual camera of the highest priority.
class CameraBrain : public Attachment {
public:
    explicit CameraBrain(Node& camera) : Attachment(camera), _camera(dynamic_cast<Camera&>(camera)) {}

    Duration blend = Seconds(0.5);              // from one virtual camera to the next; 0 jumps
    float shakeAmplitude = 0.1f;                // units of the world
    std::set<std::string, std::less<>> effects; // over the picture, by kind: those that are on

    VirtualCamera* Shown() const { return _shown.Get(); }
    void Shake(Duration length, float amplitude = 0); // 0 keeps the usual one

private:
    void OnLateUpdate() override;

    Camera& _camera;
    Handle<VirtualCamera> _shown;
    Vector3 _from; // where the last blend began
    float _fromSize = 0;
    Duration _blended;
    Duration _shaken;
    bool _hasShown = false;
};

} // namespace vettle
