// Motions of nodes. They leave a node alone once it no longer exists.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

MotionTarget TargetOf(Node& node);

// Any field of a node: `Move(image, image.fillAmount, 1, 1s)`.
template <class T, Change change>
Motion Move(Node& node, Watched<T, change>& field, std::type_identity_t<T> to, Duration length) {
    return ChangeTo([&field] { return field.Get(); }, to, length, [&field](const T& now) { field = now; })
        .Of(TargetOf(node));
}
// One axis alone: `MoveAxis(panel, panel.anchoredPosition, &Vector3::y, 0, 300ms)`.
template <class T, Change change>
Motion MoveAxis(Node& node, Watched<T, change>& field, float T::* axis, float to, Duration length) {
    const auto set = [&field, axis](float now) {
        T all = field;
        all.*axis = now;
        field = all;
    };
    return ChangeTo([&field, axis] { return field.Get().*axis; }, to, length, set).Of(TargetOf(node));
}

Motion FadeTo(Node& node, float alpha, Duration length); // with all below it
Motion ScaleTo(Node& node, float scale, Duration length);
Motion MoveTo(Node& node, Vector3 position, Duration length);      // in the world
Motion MoveLocalTo(Node& node, Vector3 position, Duration length); // from the parent's pivot
Motion TurnTo(Node& node, float degrees, Duration length);         // the shorter way

// To that size and back, as often as told. A second pulse during the first begins where the first would have ended.
void Pulse(Node& node, float scale, Duration step, int times = 1);

} // namespace vettle
