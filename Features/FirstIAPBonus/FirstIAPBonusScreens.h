#pragma once

#include "Features/FirstIAPBonus/FirstIAPBonusView.h"
#include "Features/Promotions/PromoCornerItemsView.h"
#include "Features/Shop/ShopGroupContent.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

class PromoPopupController;
class ShopService;

class FirstIAPBonusGroupContent : public ShopGroupContent {
public:
    void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) override;

private:
    Task<> ClaimStepAsync();

    bool _isClaiming = false;
    Part<FirstIAPBonusView> _bonus{this, "bonus"};
};

class FirstIAPBonusPromoPopupView : public PopupViewBase<PromoPopupAnalyticsContext> {
private:
    void DoInitialize() override;

    Part<FirstIAPBonusView> _bonus{this, "bonus"};
    Part<Button> _closeButton{this, "closeButton"};
};

class FirstIAPBonusPromoEntryView : public PromoCornerEntryViewBase {
private:
    void OnCreated() override;
    void OnUpdate() override;
    void OnEntryClicked() override;

    Part<Image> _promoIcon{this, "promoIcon"};
};

void RegisterFirstIAPBonus(ShopService& shop, PromoPopupController& promotions);

} // namespace vettle
