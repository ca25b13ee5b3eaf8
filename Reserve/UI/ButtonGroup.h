// Buttons that stand together, as tabs do.
#pragma once

#include "UI/Controls/TwoStatesButton.h"

namespace vettle {

// One of several, a tab or a page: the chosen one stands a little higher.
class IndicatorButtonUI : public TwoStatesButton {
public:
    Event<int> onClick;

    void Initialize(int index); // the first one begins as the chosen one
    int Index() const { return _index; }
    void UpdateState(bool isChosen);

protected:
    void OnPressed() override {
        TwoStatesButton::OnPressed();
        onClick.Raise(_index);
    }

private:
    int _index = 0;
    float _height = 0; // by which it stands higher now
};

// One of those that lead to windows. With `isDisableClick` it always looks locked, and only opens while it is active.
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
    Event<int> onButtonClicked; // its place among them

private:
    void OnCreated() override {
        for (int i = 0; i < _buttons.Count(); ++i) _buttons[i].OnClick([this, i] { onButtonClicked.Raise(i); });
    }

    PartList<Button> _buttons{this, "buttons", 3};
};

} // namespace vettle
