#include "Features/Tower/TowerModeInfoPopupView.h"

#include "Services/GameServices.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/LookData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void TowerModeInfoPopupView::DoInitialize() {
    _titleText->text = Translate(GetTowerNameLocalizedKey(payload.towerId));
    const MetaResourcePrice* const price = FindChallengePrice(Services().backend.Player().Config(), payload.towerId);
    const CurrencyStaticData* const look =
        price ? Services().metaRewards.GetStaticDataByResource(*price->resource) : nullptr;
    _priceIcon->SetActive(look);
    if (look) {
        _priceIcon->sprite = look->sprite.String();
        _batteryRechargeText->text = Translate("tower_info_battery", FormattedAmount(price->amount), look->sprite);
    }
    CloseOn(*_closeButton);
}

} // namespace vettle
