#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// A panel arrives from a little above its place and leaves the same way, in real time: the game behind it may stand
// still. Nobody can press what still moves.
class PopupAnimation : public Attachment {
public:
    explicit PopupAnimation(Node& panel) : Attachment(panel), _targetPosition(panel.anchoredPosition) {}

    Task<> ShowAsync(CancelToken token = {}); // cancelled: it is there at once
    Task<> HideAsync(CancelToken token = {}); // cancelled: it stays where it is

private:
    void Move(float height, float alpha, Duration length, Ease easing);

    const Vector3 _targetPosition;
    LatestTween _slide, _fade;
};

} // namespace vettle
