#pragma once

#include "Features/Start/PanelView.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/Format.h"
#include "Services/Scene/SpinnerAnimation.h"
#include "Services/Scene/Timer.h"
#include "UI/Controls/ButtonAudioClicker.h"

namespace vettle {

struct ConnectionLostPopupModel {
    std::string title;
    std::string description;
    std::string buttonText = {}; // none: it counts down instead
    int timerSeconds = 0;
};

// One of its two sizes. Below stands a countdown, a button, or a spinner once one of these is done.
class ConnectionLostPopupLayout : public View {
public:
    enum class Footer { Timer, Button, Spinner };

    void Show(const ConnectionLostPopupModel& model);
    void ShowFooter(Footer footer);
    void ShowTimer(int seconds) { _timerText->text = Format("{0}s", seconds); }
    void OnClick(std::function<void()> listener) { _button->OnClick(std::move(listener)); }

private:
    Part<Label> _titleText{this, "titleText"};
    Part<Label> _descriptionText{this, "descriptionText"};
    Part<Label> _timerText{this, "timerText"};
    Part<SpinnerAnimation> _spinner{this, "spinner"};
    Part<ButtonAudioClicker> _button{this, "button"};
};

class ConnectionLostPopup : public PanelView<ConnectionLostPopupModel> {
public:
    ConnectionLostPopup() : PanelView(LayerType::Overlay) {}

    void Configure(ConnectionLostPopupModel newModel); // who waited for the one before is cancelled
    // The time has run out or the button was pressed. What comes of it is up to who waits.
    Task<> WaitUntilCompletedAsync() const { return _completion.Result(); }

private:
    using Footer = ConnectionLostPopupLayout::Footer;

    void InitializeView() override;
    void ApplyModel();
    void StartTimer(int seconds);
    void UpdateTimer(float left);
    void Complete();

    Part<ConnectionLostPopupLayout> _compactLayout{this, "compactLayout", Required, "panel"};
    Part<ConnectionLostPopupLayout> _bigLayout{this, "bigLayout", Required, "panel"};
    ConnectionLostPopupLayout* _activeLayout = nullptr;
    std::unique_ptr<Timer> _timer;
    Completion<> _completion;
};

} // namespace vettle
