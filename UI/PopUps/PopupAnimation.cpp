#include "UI/PopUps/PopupAnimation.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

constexpr float kStartHeight = 90; // the height above its place from which the panel arrives

void PopupAnimation::Move(float height, float alpha, Duration length, Ease easing) {
    Node& panel = Owner();
    _fade.Start(FadeTo(panel, alpha, length), {.clock = Clock::Real});
    Motion slide = MoveAxis(panel, panel.anchoredPosition, &Vector3::y, _targetPosition.y + height, length);
    _slide.Start(std::move(slide).With(easing),
                 {.clock = Clock::Real, .onEnded = [&panel] { panel.group.blocksTouches = true; }});
    panel.group.blocksTouches = false;
}

Task<> PopupAnimation::ShowAsync(CancelToken token) {
    Owner().anchoredPosition = _targetPosition + Vector3(0, kStartHeight, 0);
    Owner().group.alpha = 0;
    Move(0, 1, Seconds(0.25), Ease::OutBack);
    return _slide.Ended(std::move(token), WhenCancelled::Complete);
}

Task<> PopupAnimation::HideAsync(CancelToken token) {
    Move(kStartHeight / 2, 0, Seconds(0.15), Ease::InQuad);
    return _slide.Ended(std::move(token), WhenCancelled::Stop);
}

} // namespace vettle
