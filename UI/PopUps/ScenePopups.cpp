#include "UI/PopUps/ScenePopups.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/TimerService.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Windows/PopIn.h"

namespace vettle {

constexpr Duration kPartLeaves = Seconds(0.1);
constexpr const char* kBoostTimer = "BoostTimer";

void UISimplePopup::OnCreated() {
    SetActive(false);
    if (_closeButton)
        _closeButton->OnClick([this] {
            GivePressFeedback(GameSound::ClickBack);
            HidePopup();
        });
    Services().input.CloseOnBackKey(*this, [this] { HidePopup(); });
}

std::vector<Handle<Node>> UISimplePopup::ScaledObjects() const {
    std::vector<Handle<Node>> parts;
    for (Node* part : _scaledObjects) parts.emplace_back(*part);
    return parts;
}

void UISimplePopup::ShowPopup() {
    Services().audio.PlaySound(GameSound::ShowPopUp);
    SetSiblingIndex(Parent()->ChildCount() - 1); // over all that its window shows
    SetActive(true);
    group.blocksTouches = true;
    group.alpha = 0;
    _fade.Start(FadeTo(*this, 1, kPartLeaves), {.clock = Clock::Real});
    KillTweensOf(&_scaledObjects);
    _animation.Start([this] { return ShowAsync(); });
}

void UISimplePopup::HidePopup() {
    if (!IsActiveSelf()) return;
    Services().audio.PlaySound(GameSound::HidePopUp);
    group.blocksTouches = false;
    _fade.Start(FadeTo(*this, 0, kPartLeaves), {.clock = Clock::Real});
    KillTweensOf(&_scaledObjects);
    _animation.Start([this] { return HideAsync(); });
}

Task<> UISimplePopup::ShowAsync() {
    co_await PopInAsync(ByWaiter{}, ScaledObjects(), &_scaledObjects);
    onAppeared.Raise();
}

Task<> UISimplePopup::HideAsync() {
    co_await PopOutAsync(ByWaiter{}, ScaledObjects(), &_scaledObjects);
    co_await Delay(kPartLeaves, Clock::Real);
    SetActive(false);
    onClosed.Raise();
}

void UIConfirmationPopup::OnCreated() {
    UISimplePopup::OnCreated();
    _confirmButton->OnClick([this] {
        if (!_answer || !_answer->IsOpen()) return;
        _answer->Complete(true);
        HidePopup();
    });
    onClosed.Add([this] {
        if (_answer && _answer->IsOpen()) _answer->Complete(false);
    });
}

Task<bool> UIConfirmationPopup::AskAsync() {
    if (_answer && _answer->IsOpen()) _answer->Complete(false); // to who has asked before
    _answer.emplace();
    ShowPopup();
    return _answer->Result();
}

void MarketErrorPopup::OnCreated() {
    UISimplePopup::OnCreated();
    _okButton->OnClick([this] { HidePopup(); });
}

void BoostPopUp::OnCreated() {
    UISimplePopup::OnCreated();
    Listen(Services().timers.onTimerUpdated, [this](const std::string& name, Duration left) {
        if (name == kBoostTimer) ShowTime(left);
    });
    onClosed.Add([] { Services().timers.ResetTimer(kBoostTimer); });
}

void BoostPopUp::ShowWithTime(Duration left) {
    ShowPopup();
    ShowTime(left);
    Services().timers.CreateTimer(kBoostTimer, static_cast<int>(left.count() / 1'000'000));
    Services().timers.StartTimer(kBoostTimer);
}

void BoostPopUp::ShowTime(Duration left) { _timerText->text = FormatBoostTime(left); }

std::string FormatBoostTime(Duration left) {
    const int milliseconds = static_cast<int>(left.count() / 1000), seconds = milliseconds / 1000;
    if (seconds < 60) return Format("{0}.{1}s", seconds, milliseconds % 1000 / 10);
    const int minutes = seconds / 60;
    return minutes < 60 ? Format("{0}m {1}s", minutes, seconds % 60) : Format("{0}h {1}m", minutes / 60, minutes % 60);
}

void RewardModuleInfoPopUp::Initialize(const std::shared_ptr<const ModuleContainer>& module) {
    _preview->UpdateSkins(*module);
    _characteristics->UpdateCharacteristics(module, ModuleGains::None);
}

void OpenPopupButton::OnPressed() {
    Button::OnPressed();
    Node* found = nullptr;
    for (Node* around = Parent(); around && !found; around = around->Parent()) found = around->FindNode(_popup.Get());
    auto* const popup = found ? found->Find<UISimplePopup>() : nullptr;
    popup ? popup->ShowPopup() : LogError(name + " shall show " + _popup.Get() + ", which is no pop-up around it");
}

} // namespace vettle
