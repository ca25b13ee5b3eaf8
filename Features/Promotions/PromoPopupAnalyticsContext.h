#pragma once

#include "SharedCode/Offers/LocationId.h"

namespace vettle {

// Where a promotion was opened, and whether it opened by itself.
struct PromoPopupAnalyticsContext {
    LocationId location{};
    bool isAutoShow = false;

    std::string GetUIElement(std::string whenAutomatic, std::string whenManual) const {
        return isAutoShow ? std::move(whenAutomatic) : std::move(whenManual);
    }
    std::string GetUIElementInfo() const { return isAutoShow ? "Promo_popup_auto" : ""; }
    std::string GetSource() const; // where the player is now: "workshop", "global_map" or "local_map"

    // Reports that the player sees the promotion.
    void Report(std::string whenAutomatic, std::string whenManual) const;
};

} // namespace vettle
