// The column of promotions in the corner of a HUD.
#pragma once

#include "Features/Promotions/PromoPopupAnalyticsContext.h"
#include "Platform/Engine/Core/Scope.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// An entry opens its promotion, and disappears when the promotion ends.
class PromoCornerEntryViewBase : public View {
public:
    Event<> expired;

    void SetPromoLocation(LocationId location) { _location = location; }

protected:
    void OnCreated() override;
    virtual void OnEntryClicked() = 0;

    PromoPopupAnalyticsContext Opening() const { return {.location = _location}; } // for its pop-up
    // If both are true, only the gift is shown.
    void SetNotification(bool isGift, bool isAttention);
    void OnEntryExpired();

private:
    LocationId _location{};
    Part<Button> _entryButton{this, "entryButton"};
    Part<Image> _giftNotify{this, "giftNotify"};
    Part<Image> _attentionNotify{this, "attentionNotify"};
};

class PromoCornerItemsView : public View {
private:
    void OnCreated() override;
    void RefreshItems();

    Setting<LocationId> _promoLocation{this, "promoLocation"};
    Setting<int> _maxPromosToShow{this, "maxPromosToShow", 3};
    Part<View> _promosParent{this, "promosParent"};
    std::vector<Handle<PromoCornerEntryViewBase>> _entries;
    Scope _sources;
};

} // namespace vettle
