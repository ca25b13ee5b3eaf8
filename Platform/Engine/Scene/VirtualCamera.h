// A virtual camera only describes a view. The main camera shows the one with the highest priority.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

struct Lens {
    bool isOrthographic = true;
    float orthographicSize = 5; // half the height of the visible area, in world units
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
    // Position relative to `follow`; null: the camera keeps its own distance.
    std::optional<Vector3> followOffset;
    std::optional<Vector3> trackedObjectOffset; // added to the position; null: the camera does not aim
    std::optional<Vector3> offset;              // added to the position; null: the camera has no offset

    Vector3 Place() const;
};

// Stays at the average position of its members, according to their weights.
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

// Attached to the main camera, which it moves to the active virtual camera with the highest priority.
class CameraBrain : public Attachment {
public:
    explicit CameraBrain(Node& camera) : Attachment(camera), _camera(dynamic_cast<Camera&>(camera)) {}

    // Duration of the change from one virtual camera to the next; 0: at once.
    Duration blend = Seconds(0.5);
    float shakeAmplitude = 0.1f;                // world units
    std::set<std::string, std::less<>> effects; // active effects over the picture, by kind

    VirtualCamera* Shown() const { return _shown.Get(); }
    void Shake(Duration length, float amplitude = 0); // an amplitude of 0 keeps `shakeAmplitude`

private:
    void OnLateUpdate() override;

    Camera& _camera;
    Handle<VirtualCamera> _shown;
    Vector3 _from; // start of the current blend
    float _fromSize = 0;
    Duration _blended;
    Duration _shaken;
    bool _hasShown = false;
};

} // namespace vettle
