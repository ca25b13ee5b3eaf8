#include "UI/PopUps/UISimplePopup.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Windows/PopIn.h"

namespace vettle {

constexpr Duration kFadeDuration = Seconds(0.1);

void UISimplePopup::OnCreated() {
    SetActive(false);
    if (_closeButton)
        _closeButton->OnClick([this] {
            GivePressFeedback(GameSound::ClickBack);
            HidePopup();
        });
    Services().input.CloseOnBackKey(*this, [this] { HidePopup(); });
}

void UISimplePopup::ShowPopup() {
    Services().audio.PlaySound(GameSound::ShowPopUp);
    SetSiblingIndex(Parent()->ChildCount() - 1); // above everything else in its window
    SetActive(true);
    group.blocksTouches = true;
    group.alpha = 0;
    _fade.Start(FadeTo(*this, 1, kFadeDuration), {.clock = Clock::Real});
    KillTweensOf(&_scaledObjects); // the owner that `ShowAsync` and `HideAsync` give to their tweens
    _animation.Start([this] { return ShowAsync(); });
}

void UISimplePopup::HidePopup() {
    if (!IsActiveSelf()) return;
    Services().audio.PlaySound(GameSound::HidePopUp);
    group.blocksTouches = false;
    _fade.Start(FadeTo(*this, 0, kFadeDuration), {.clock = Clock::Real});
    KillTweensOf(&_scaledObjects);
    _animation.Start([this] { return HideAsync(); });
}

Task<> UISimplePopup::ShowAsync() {
    co_await PopInAsync(ByWaiter{}, _scaledObjects.Handles(), &_scaledObjects);
    onAppeared.Raise();
}

Task<> UISimplePopup::HideAsync() {
    co_await PopOutAsync(ByWaiter{}, _scaledObjects.Handles(), &_scaledObjects);
    co_await Delay(kFadeDuration, Clock::Real);
    SetActive(false);
    onClosed.Raise();
}

} // namespace vettle
