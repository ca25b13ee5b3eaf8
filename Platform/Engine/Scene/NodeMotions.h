// Motions of nodes. They have no effect once the node no longer exists.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

MotionTarget TargetOf(Node& node);

// Changes any field of a node: `Move(image, image.fillAmount, 1, 1s)`.
template <class T, Change change>
Motion Move(Node& node, Watched<T, change>& field, std::type_identity_t<T> to, Duration length) {
    return ChangeTo([&field] { return field.Get(); }, to, length, [&field](const T& now) { field = now; })
        .Of(TargetOf(node));
}
// Changes one axis of a field: `MoveAxis(panel, panel.anchoredPosition, &Vector3::y, 0, 300ms)`.
template <class T, Change change>
Motion MoveAxis(Node& node, Watched<T, change>& field, float T::* axis, float to, Duration length) {
    const auto set = [&field, axis](float now) {
        T all = field;
        all.*axis = now;
        field = all;
    };
    return ChangeTo([&field, axis] { return field.Get().*axis; }, to, length, set).Of(TargetOf(node));
}

Motion FadeTo(Node& node, float alpha, Duration length); // affects all nodes below, too
Motion ScaleTo(Node& node, float scale, Duration length);
Motion BreatheTo(Node& node, float scale);                         // slowly, and back; play it endlessly
Motion MoveTo(Node& node, Vector3 position, Duration length);      // world position
Motion MoveLocalTo(Node& node, Vector3 position, Duration length); // relative to the parent's pivot
Motion TurnTo(Node& node, float degrees, Duration length);         // takes the shorter way around

// Scales the node to `scale` and back, `times` times. Any running motion of the node jumps to its end first.
void Pulse(Node& node, float scale, Duration step, int times = 1);

// Makes the node transparent and lets it appear, even if an earlier fade of the node still runs.
void FadeIn(Node& node, Duration length);

} // namespace vettle
