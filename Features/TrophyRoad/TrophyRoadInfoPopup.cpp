#include "Features/TrophyRoad/TrophyRoadInfoPopup.h"

#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void TrophyRoadInfoPopup::DoInitialize() {
    Services().analytics.HandleScreenShow("trophy_road_info", "trophy_road");
    _title->text = Translate("feature_trophy_road_info_popup_0");
    for (int i = 0; i < _texts.Count(); ++i)
        _texts[i].text = Translate("feature_trophy_road_info_popup_" + std::to_string(i + 1));
    CloseOn(*_closeButton);
}

} // namespace vettle
