#pragma once

#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Config/Ids.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

struct TowerModeInfoPopupPayload {
    TowerId towerId;
};

// Explains how a tower is played. Opens on the player's first visit and with the info button.
class TowerModeInfoPopupView : public PopupViewBase<TowerModeInfoPopupPayload> {
private:
    void DoInitialize() override;

    Part<Label> _titleText{this, "titleText"};
    Part<Image> _priceIcon{this, "priceIcon"};
    Part<Label> _batteryRechargeText{this, "batteryRechargeText"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
