#pragma once

#include "Features/Promotions/PromoCornerItemsView.h"
#include "Features/RollingOffers/RollingOffersChain.h"
#include "Features/Shop/ShopGroupContent.h"
#include "Features/Shop/ShopOfferGroup.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

class PromoPopupController;
class ShopService;

// The shop's section with a tab for each chain.
class RollingOffersGroupContent : public ShopGroupContent {
public:
    void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) override;
    bool ContentIsEmpty() const override { return _tabs.empty(); }
    void ActivateTab(const Text& id) override;
    Text ActiveTab() const override { return Text(ToText(_selected)); }

private:
    struct Tab {
        ModelGuid event;
        ShopOfferTab* button = nullptr;
    };

    void RefreshTabs(); // if the selected chain has ended, its tab stays and says so
    void RefreshBadges();
    void Select(ModelGuid event);
    Task<> MarkVisitedAsync();
    void RefreshTopBar();

    ShopSection _section;
    std::vector<Tab> _tabs;
    ModelGuid _selected;
    Latest _visiting;
    Handle<UICurrencyComponent> _currencyBar;
    Part<Scenery> _background{this, "background"};
    Part<ScrollView> _tabNavigation{this, "tabNavigation"};
    Template<ShopOfferTab> _tab{this, "tab"};
    Part<RollingOffersContent> _content{this, "content"};
};

struct RollingOffersPromoPopupPayload {
    ModelGuid event;
    PromoPopupAnalyticsContext context = {};
};

// The same chain as a pop-up over the workshop. After each purchase it closes to show the rewards, and then opens
// again.
class RollingOffersPromoPopup : public PopupViewBase<RollingOffersPromoPopupPayload> {
private:
    void DoInitialize() override;

    Part<Scenery> _background{this, "background"};
    Part<RollingOffersContent> _content{this, "content"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Button> _closeButton{this, "closeButton"};
};

class RollingOffersPromoEntryView : public PromoCornerEntryViewBase {
public:
    void Initialize(const RollingOffersEventController& event);

private:
    void OnUpdate() override;
    void OnEntryClicked() override;

    ModelGuid _event;
    Part<Image> _promoIcon{this, "promoIcon"};
    Part<UiItemDurationComponent> _timer{this, "timer"};
};

void RegisterRollingOffers(ShopService& shop, PromoPopupController& promotions);

} // namespace vettle
