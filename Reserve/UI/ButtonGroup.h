// Buttons that belong together, such as tabs.
#pragma once

#include "UI/Controls/TwoStatesButton.h"

namespace vettle {

// The button of a tab or a page. The selected one stands a little higher.
class IndicatorButtonUI : public TwoStatesButton {
public:
    Event<int> onClick;

    void Initialize(int index); // the first one is selected at the start
    int Index() const { return _index; }
    void UpdateState(bool isChosen);

protected:
    void OnPressed() override {
        TwoStatesButton::OnPressed();
        onClick.Raise(_index);
    }

private:
    int _index = 0;
    float _height = 0; // how much higher it stands now
};

// A button for a window. With `isDisableClick` it always looks locked, and can be pressed only while it is active.
class UIButtonToggle : public Button {
public:
    Event<int> onClickButton;

    int WindowId() const { return _windowId; }
    void OnButtonClick(int index) { onClickButton.Raise(index); }
    void ChangeState(bool isActive);

private:
    Setting<int> _windowId{this, "windowId"};
    Setting<bool> _isDisableClick{this, "isDisableClick"};
    Setting<std::string> _defaultBox{this, "defaultBox", "quiet"};
    Setting<std::string> _activeBox{this, "activeBox", "steel"};
    Setting<std::string> _inactiveBox{this, "inactiveBox", "well"};
};

class ButtonGroup : public View {
public:
    Event<int> onButtonClicked; // the index of the button

private:
    void OnCreated() override {
        for (int i = 0; i < _buttons.Count(); ++i) _buttons[i].OnClick([this, i] { onButtonClicked.Raise(i); });
    }

    PartList<Button> _buttons{this, "buttons", 3};
};

} // namespace vettle
