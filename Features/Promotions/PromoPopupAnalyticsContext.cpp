#include "Features/Promotions/PromoPopupAnalyticsContext.h"

#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"

namespace vettle {

std::string PromoPopupAnalyticsContext::GetSource() const {
    if (location == LocationId::Workshop) return "workshop";
    return Services().map.GetCurrentMapType() == MapSectorType::None ? "global_map" : "local_map";
}

void PromoPopupAnalyticsContext::Report(std::string whenAutomatic, std::string whenManual) const {
    Services().analytics.HandleScreenShow(GetUIElement(std::move(whenAutomatic), std::move(whenManual)), GetSource(),
                                          {}, GetUIElementInfo());
}

} // namespace vettle
