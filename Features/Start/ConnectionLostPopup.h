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
    std::string buttonText = {}; // empty: a countdown instead of a button
    int timerSeconds = 0;
};

// One of the two sizes of the pop-up. At the bottom it shows a countdown or a button, and afterwards a spinner.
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

    void Configure(ConnectionLostPopupModel newModel); // cancels callers that still wait for the previous model
    // Ends when the time has run out or the button was pressed. The caller decides what happens then.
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
