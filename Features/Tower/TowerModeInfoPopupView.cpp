#include "Features/Tower/TowerModeInfoPopupView.h"

#include "Services/Texts/NameKeys.h"
#include "UI/Controls/Translate.h"

namespace vettle {

constexpr int kAdvisedBattergy = 4;

void TowerModeInfoPopupView::DoInitialize() {
    _titleText->text = Translate(GetTowerNameLocalizedKey(payload.towerId));
    _batteryRechargeText->text = Translate("tower_info_battery", kAdvisedBattergy);
    CloseOn(*_closeButton);
}

} // namespace vettle
