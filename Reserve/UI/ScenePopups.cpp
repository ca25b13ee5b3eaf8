#include "Reserve/UI/ScenePopups.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Scene/TimerService.h"

namespace vettle {

constexpr const char* kBoostTimer = "BoostTimer";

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
    if (_answer && _answer->IsOpen()) _answer->Complete(false); // to the caller that has asked before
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
