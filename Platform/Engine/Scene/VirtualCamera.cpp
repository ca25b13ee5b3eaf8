#include "Platform/Engine/Scene/VirtualCamera.h"

#include "Platform/Engine/Scene/Stage.h"

namespace vettle {

float Lens::HalfHeight(float distance) const {
    return isOrthographic ? orthographicSize : std::abs(distance) * std::tan(ToRadians(fieldOfView / 2));
}

Vector3 VirtualCamera::Place() const {
    Vector3 place = Position();
    if (follow) place = follow->Position() + followOffset.value_or(Vector3(0, 0, place.z));
    if (lookAt) place = Vector3(Vector2(lookAt->Position()), place.z);
    return place + trackedObjectOffset.value_or(Vector3()) + offset.value_or(Vector3());
}

void TargetGroup::OnLateUpdate() {
    std::erase_if(_members, [](const Member& member) { return !member.node; });
    Vector3 sum;
    float weight = 0;
    for (const Member& member : _members) {
        sum = sum + member.node->Position() * member.weight;
        weight += member.weight;
    }
    if (weight > 0) SetPosition(sum * (1 / weight));
}

void CameraBrain::Shake(Duration length, float amplitude) {
    if (amplitude != 0) shakeAmplitude = amplitude;
    _shaken = length;
}

void CameraBrain::OnLateUpdate() {
    VirtualCamera* best = nullptr;
    for (VirtualCamera* camera : Stage::Current().Root().FindAllBelow<VirtualCamera>())
        if (camera->IsActive() && camera->Exists() && (!best || camera->priority >= best->priority)) best = camera;
    if (!best) return;
    if (_shown.Get() != best) {
        _shown = *best;
        _from = _camera.Position();
        _fromSize = _camera.orthographicSize;
        _blended = std::exchange(_hasShown, true) ? Duration() : blend;
    }
    const Duration passed = Loop::Current().clocks.Passed();
    _blended = std::min<std::chrono::microseconds>(_blended + passed, blend);
    const float share = blend > Duration() ? ToSeconds(_blended) / ToSeconds(blend) : 1;
    const float smooth = share * share * (3 - 2 * share);
    const Vector3 place = best->Place();
    Vector3 shown = _from + (place - _from) * smooth;
    if (_shaken > Duration()) {
        _shaken = _shaken - passed;
        // 4 and 5 times a second, also in a fight that runs faster: a quicker shaking flickers.
        const float time = ToSeconds(_shaken) / std::max(Loop::Current().clocks.timeScale, 1.0f) * 20;
        shown = shown + Vector3(std::sin(time * 1.3f), std::sin(time * 1.7f)) * shakeAmplitude;
    }
    _camera.SetPosition(shown);
    _camera.orthographicSize = std::lerp(_fromSize, best->lens.HalfHeight(place.z), smooth);
}

} // namespace vettle
