#pragma once

#include "UI/Items/PlayerPanel.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The main menu, laid over the workshop.
class WorkshopHUD : public WindowBase {
public:
    WorkshopHUD() : WindowBase(Absent) {}

private:
    void OnStateOpening() override;
    void OnStateOpened() override { ShowNews(); }
    void OnStateClosing() override;
    void ShowAnimation() override;
    void Enable() override { ShowNews(); }
    void UpdateRobotSwitchButtonsState();
    void ShowNews() const; // what has waited until the player looks at the workshop

    Part<UIPlayerProgressionComponent> _playerProgressionComponent{this, "playerProgressionComponent"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Button> _settingsButton{this, "settingsButton"};
    Part<Button> _leftRobotButton{this, "leftRobotButton"};
    Part<Button> _rightRobotButton{this, "rightRobotButton"};
    Part<Button> _robotButton{this, "robotButton"};
    Part<Button> _squadButton{this, "squadButton"};
    Part<Button> _shopButton{this, "shopButton"};
    Part<Button> _battleButton{this, "battleButton"};
};

} // namespace vettle
