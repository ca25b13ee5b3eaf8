#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

// The speed button of a battle: switches between slow and fast. The player's choice is saved. The game runs at normal
// speed while the button is hidden.
class UISpeedUpTimeComponent : public View {
public:
    void SetButtonActive(bool isActive) { _view->SetActive(isActive); }

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnButtonSpeed();
    void SetSpeed(float speed);

    float _currentSpeed = 1;
    Setting<float> _minSpeed{this, "minSpeed", 1.1f}; // factor of the game's clock
    Setting<float> _maxSpeed{this, "maxSpeed", 1.85f};
    Part<View> _view{this, "view"};
    Part<Button> _speedButton{this, "speedButton", Required, "view"};
    Part<Image> _activeState{this, "activeState", Required, "speedButton"};
    Part<Image> _inactiveState{this, "inactiveState", Required, "speedButton"};
};

} // namespace vettle
