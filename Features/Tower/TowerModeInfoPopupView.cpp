#include "Features/Tower/TowerModeInfoPopupView.h"

#include "Services/Texts/NameKeys.h"
#include "UI/Controls/Translate.h"

namespace vettle {

constexpr int kRoomsBetweenBosses = 4;

void TowerModeInfoPopupView::DoInitialize() {
    _titleText->text = Translate(GetTowerNameLocalizedKey(payload.towerId));
    CloseOn(*_closeButton);
}

} // namespace vettle
