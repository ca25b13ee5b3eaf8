#include "Features/Start/ConnectionLostPopup.h"

namespace vettle {

void ConnectionLostPopupLayout::Show(const ConnectionLostPopupModel& model) {
    _titleText->text = model.title;
    _descriptionText->text = model.description;
    _button->text = model.buttonText;
    ShowFooter(model.buttonText.empty() ? Footer::Timer : Footer::Button);
}

void ConnectionLostPopupLayout::ShowFooter(Footer footer) {
    _timerText->SetActive(footer == Footer::Timer);
    _button->SetActive(footer == Footer::Button);
    _spinner->SetActive(footer == Footer::Spinner);
}

void ConnectionLostPopup::InitializeView() {
    _bigLayout->OnClick([this] { Complete(); });
    ApplyModel();
}

void ConnectionLostPopup::Configure(ConnectionLostPopupModel newModel) {
    model = std::move(newModel);
    ApplyModel();
}

void ConnectionLostPopup::ApplyModel() {
    _timer.reset();
    _completion = {};
    const bool hasButton = !model.buttonText.empty();
    _compactLayout->SetActive(!hasButton);
    _bigLayout->SetActive(hasButton);
    _activeLayout = hasButton ? &*_bigLayout : &*_compactLayout;
    _activeLayout->Show(model);
    if (!hasButton) StartTimer(model.timerSeconds);
}

void ConnectionLostPopup::StartTimer(int seconds) {
    _activeLayout->ShowTimer(seconds);
    _timer = std::make_unique<Timer>(static_cast<float>(seconds), Clock::Real);
    _timer->Start();
    _timer->updated.Add<&ConnectionLostPopup::UpdateTimer>(*this);
}

void ConnectionLostPopup::UpdateTimer(float left) {
    const int seconds = static_cast<int>(left); // the countdown never shows 0
    if (seconds > 0) return _activeLayout->ShowTimer(seconds);
    _timer->Stop();
    Complete();
}

void ConnectionLostPopup::Complete() {
    _activeLayout->ShowFooter(Footer::Spinner);
    _completion.Complete();
}

} // namespace vettle
