#include "UI/PopUps/PopupAnimation.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

constexpr Duration kAnimationDuration = std::chrono::milliseconds(400);
constexpr float kStartHeight = 1080; // the whole screen above its place

void PopupAnimation::SlideTo(float height, Ease easing) {
    Node& panel = Owner();
    Motion slide = MoveAxis(panel, panel.anchoredPosition, &Vector3::y, _targetPosition.y + height, kAnimationDuration);
    _slide.Start(std::move(slide).With(easing),
                 {.clock = Clock::Real, .onEnded = [&panel] { panel.group.blocksTouches = true; }});
    panel.group.blocksTouches = false;
}

Task<> PopupAnimation::ShowAsync(CancelToken token) {
    Owner().anchoredPosition = _targetPosition + Vector3(0, kStartHeight, 0);
    SlideTo(0, Ease::OutBack);
    return _slide.Ended(std::move(token), WhenCancelled::Complete);
}

Task<> PopupAnimation::HideAsync(CancelToken token) {
    SlideTo(kStartHeight, Ease::InBack);
    return _slide.Ended(std::move(token), WhenCancelled::Stop);
}

} // namespace vettle
