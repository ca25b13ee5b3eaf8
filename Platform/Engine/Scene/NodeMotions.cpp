#include "Platform/Engine/Scene/NodeMotions.h"

#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

MotionTarget TargetOf(Node& node) {
    return {&node, [handle = Handle<Node>(node)] { return static_cast<bool>(handle); }};
}

Motion FadeTo(Node& node, float alpha, Duration length) { return Move(node, node.group.alpha, alpha, length); }
Motion ScaleTo(Node& node, float scale, Duration length) {
    return Move(node, node.scale, Vector3(scale, scale, scale), length);
}
Motion BreatheTo(Node& node, float scale) {
    return ScaleTo(node, scale, Seconds(0.9)).With(Ease::InOutSine).Repeated(2, true);
}

Motion MoveTo(Node& node, Vector3 position, Duration length) {
    return ChangeTo([&node] { return node.Position(); }, position, length,
                    [&node](Vector3 now) { node.SetPosition(now); })
        .Of(TargetOf(node));
}

Motion MoveLocalTo(Node& node, Vector3 position, Duration length) {
    return ChangeTo([&node] { return node.LocalPosition(); }, position, length,
                    [&node](Vector3 now) { node.SetLocalPosition(now); })
        .Of(TargetOf(node));
}

Motion TurnTo(Node& node, float degrees, Duration length) {
    const auto turn = [&node, degrees, from = std::optional<float>()](double share) mutable {
        if (!from) from = node.rotation;
        const float difference = std::remainder(degrees - *from, 360.0f);
        node.rotation = share == 1 ? degrees : *from + difference * static_cast<float>(share);
    };
    return Motion(length, turn).Of(TargetOf(node));
}

void Pulse(Node& node, float scale, Duration step, int times) {
    CompleteTweensOf(&node); // otherwise the size in the middle of a pulse would become the normal size
    Play(ScaleTo(node, scale, step).Repeated(2 * times, true));
}

void FadeIn(Node& node, Duration length) {
    node.group.alpha = 0;
    // `FadeTo` would begin with the value that an earlier fade sets in the same frame.
    Play(ChangeFrom(0.0f, 1, length, [&node](float now) { node.group.alpha = now; }).Of(TargetOf(node)));
}

} // namespace vettle
