#pragma once

#include "Features/Promotions/PromoCornerItemsView.h"
#include "UI/Offers/ShopOfferView.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

class PromoPopupController;

struct OfferPopUpPayload {
    OfferInGroup offer;
    PromoPopupAnalyticsContext context = {};
};

// Promotes a single offer. Closes when the offer ends or is bought, and after any purchase with in-game currency.
class OfferPopUp : public PopupViewBase<OfferPopUpPayload> {
private:
    void DoInitialize() override;
    static Task<> BuyAsync(Handle<OfferPopUp> popup, OfferInGroup offer);

    bool _isBuying = false;
    Part<ShopOfferDynamicRewardView> _offerView{this, "offerView"};
    Part<Button> _closeButton{this, "closeButton"};
};

// The offer's entry in the corner of a HUD.
class OfferPromoView : public PromoCornerEntryViewBase {
public:
    void Initialize(OfferInGroup offer);

private:
    void OnUpdate() override;
    void OnEntryClicked() override;

    OfferInGroup _offer;
    Part<Image> _promoIcon{this, "promoIcon"};
    Part<OfferViewDurationComponent> _offerViewTimer{this, "offerViewTimer"};
};

void RegisterOfferPromotions(PromoPopupController& promotions);

} // namespace vettle
