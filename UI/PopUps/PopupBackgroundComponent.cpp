#include "UI/PopUps/PopupBackgroundComponent.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

constexpr Duration kFadeIn = Seconds(0.25), kFadeOut = Seconds(0.15); // with the pop-up

void PopupBackgroundComponent::OnBuilt() {
    Stretch();
    SetBox("whole");
}

void PopupBackgroundComponent::Show() {
    SetActive(true);
    _isHiding = false;
    group.alpha = 0;
    _tween.Start(FadeTo(*this, 1, kFadeIn), {.clock = Clock::Real});
}

void PopupBackgroundComponent::Hide() {
    _isHiding = true;
    _tween.Start(FadeTo(*this, 0, kFadeOut), {.clock = Clock::Real, .onCompleted = [this] { HideImmediate(); }});
}

void PopupBackgroundComponent::HideImmediate() {
    _tween.Kill();
    group.alpha = 0;
    SetActive(false);
}

} // namespace vettle
