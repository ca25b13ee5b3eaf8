#pragma once

#include "UI/Widgets/PlayerPanel.h"
#include "UI/Widgets/UICurrencyComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The main menu, laid over the workshop.
class WorkshopHUD : public WindowBase {
public:
    WorkshopHUD() : WindowBase(Absent) {}

private:
    void OnStateOpening() override;

    Part<UIPlayerProgressionComponent> _playerProgressionComponent{this, "playerProgressionComponent"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Button> _settingsButton{this, "settingsButton"};
    Part<Button> _robotButton{this, "robotButton"};
    Part<Button> _squadButton{this, "squadButton"};
    Part<Button> _shopButton{this, "shopButton"};
    Part<Button> _battleButton{this, "battleButton"};
};

} // namespace vettle
