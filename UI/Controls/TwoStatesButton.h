// Buttons with two looks. A press changes nothing by itself: who owns the button decides.
#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

class TwoStatesButton : public Button {
public:
    void SetSubViewsState(bool isActive, bool affectsInteraction = false);
    void SetBothSubViewsState(bool isActive) { enabled = interactable = isActive; } // seen and pressed, or neither
    bool IsInActiveState() const { return _isActive; }

private:
    void OnCreated() override { SetSubViewsState(_isActive); }

    bool _isActive = false;
    Setting<std::string> _activeBox{this, "activeBox", "steel"};
    Setting<std::string> _inactiveBox{this, "inactiveBox", "quiet"};
    Setting<std::string> _activeSprite{this, "activeSprite"}; // both, or the button keeps its own
    Setting<std::string> _inactiveSprite{this, "inactiveSprite"};
};

class ButtonSwitchUI : public TwoStatesButton {
public:
    Event<bool> onChange; // pressed while it is on or off

    void UpdateState(bool isOn) { SetSubViewsState(isOn); }

protected:
    void OnPressed() override {
        TwoStatesButton::OnPressed();
        onChange.Raise(IsInActiveState());
    }
};

} // namespace vettle
