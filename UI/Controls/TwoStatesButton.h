// Buttons with two looks. A press does not change the look: the button's owner does.
#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

class TwoStatesButton : public Button {
public:
    void SetSubViewsState(bool isActive, bool affectsInteraction = false);
    void SetBothSubViewsState(bool isActive) { enabled = interactable = isActive; } // visible and pressable, or neither
    bool IsInActiveState() const { return _isActive; }

private:
    void OnCreated() override { SetSubViewsState(_isActive); }

    bool _isActive = false;
    Setting<std::string> _activeBox{this, "activeBox", "steel"};
    Setting<std::string> _inactiveBox{this, "inactiveBox", "quiet"};
    Setting<std::string> _activeSprite{this, "activeSprite"}; // set both sprites, or the button keeps its own
    Setting<std::string> _inactiveSprite{this, "inactiveSprite"};
};

class ButtonSwitchUI : public TwoStatesButton {
public:
    Event<bool> onChange; // the state in which the button was pressed

    void UpdateState(bool isOn) { SetSubViewsState(isOn); }

protected:
    void OnPressed() override {
        TwoStatesButton::OnPressed();
        onChange.Raise(IsInActiveState());
    }
};

} // namespace vettle
