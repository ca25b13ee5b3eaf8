#include "UI/PopUps/PopupBackgroundComponent.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

constexpr Duration kFadeIn = Seconds(0.25);
constexpr Duration kFadeOut = Seconds(0.3); // long enough that the next pop-up finds the background still visible

void PopupBackgroundComponent::OnBuilt() {
    Stretch();
    SetBox("whole");
}

void PopupBackgroundComponent::Show() {
    if (!IsActive()) group.alpha = 0;
    SetActive(true);
    _isHiding = false;
    _tween.Start(FadeTo(*this, 1, kFadeIn), {.clock = Clock::Real});
}

void PopupBackgroundComponent::Hide() {
    if (std::exchange(_isHiding, true)) return;
    _tween.Start(FadeTo(*this, 0, kFadeOut), {.clock = Clock::Real, .onCompleted = [this] { HideImmediate(); }});
}

void PopupBackgroundComponent::HideImmediate() {
    _tween.Kill();
    group.alpha = 0;
    SetActive(false);
}

} // namespace vettle
