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
    Part<UIPlayerProgressionComponent> _playerProgressionComponent{this, "playerProgressionComponent"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
};

} // namespace vettle
