#pragma once

#include "Features/Shop/Chests/TLEChestView.h"
#include "Features/Shop/ShopGroupContent.h"
#include "Features/Shop/ShopOfferGroup.h"

namespace vettle {

// The shop's section with the machines: the fabricator, and one for each chest event.
class ChestGroupContent : public ShopGroupContent {
public:
    void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) override;
    void ActivateTab(const Text& id) override; // expects an event's id, and ignores others
    Text ActiveTab() const override { return Text(ToText(_selected)); }

private:
    struct Tab {
        ModelGuid event; // no event: the tab of the fabricator
        int priority = 0;
        Handle<ShopOfferTab> button;
    };

    void RefreshTabs();
    void RefreshBadges();
    void Select(ModelGuid event);
    bool HasTab(ModelGuid event) const { return HasItem(_tabs, event, &Tab::event); }

    ShopSection _section;
    std::vector<Tab> _tabs; // the highest priority first
    ModelGuid _selected;
    Handle<ChestPage> _page;
    Handle<UICurrencyComponent> _currencyBar;
    Part<View> _pagePlace{this, "pagePlace"};
    Part<ScrollView> _tabsPlace{this, "tabsPlace"};
    Template<ChestView> _chestView{this, "chestView"};
    Template<TLEChestView> _tleChestView{this, "tleChestView"};
    Template<ShopOfferTab> _tab{this, "tab"};
};

} // namespace vettle
