#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Moves a panel down to its place, and up when it leaves. Uses real time, because the game behind it may be paused. The
// panel takes no touches while it moves.
class PopupAnimation : public Attachment {
public:
    explicit PopupAnimation(Node& panel) : Attachment(panel), _targetPosition(panel.anchoredPosition) {}

    Task<> ShowAsync(CancelToken token = {}); // if cancelled, the panel is in its place at once
    Task<> HideAsync(CancelToken token = {}); // if cancelled, the panel stops where it is

private:
    void Move(float height, float alpha, Duration length, Ease easing);

    const Vector3 _targetPosition;
    LatestTween _slide, _fade;
};

} // namespace vettle
