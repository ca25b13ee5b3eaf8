#include "UI/PopUps/PopupBackgroundComponent.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

constexpr Duration kFade = Seconds(0.5);

void PopupBackgroundComponent::OnBuilt() {
    Stretch();
    SetBox("shade");
}

void PopupBackgroundComponent::Show() {
    SetActive(true);
    _isHiding = false;
    group.alpha = 0;
    _tween.Start(FadeTo(*this, 1, kFade), {.clock = Clock::Real});
}

void PopupBackgroundComponent::Hide() {
    _isHiding = true;
    _tween.Start(FadeTo(*this, 0, kFade), {.clock = Clock::Real, .onCompleted = [this] { HideImmediate(); }});
}

void PopupBackgroundComponent::HideImmediate() {
    _tween.Kill();
    group.alpha = 0;
    SetActive(false);
}

} // namespace vettle
