#include "Features/Tower/TowerModeInfoPopupView.h"

#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void TowerModeInfoPopupView::DoInitialize() {
    _titleText->text = Translate(GetTowerNameLocalizedKey(payload.towerId));
    const TowerConfig* const tower = Services().backend.Player().Config().towerConfig.Find(payload.towerId);
    const int price = tower && tower->challengePrice ? tower->challengePrice->amount : 0;
    _batteryRechargeText->text = price > 0 ? Translate("tower_info_battery", price) : "";
    CloseOn(*_closeButton);
}

} // namespace vettle
