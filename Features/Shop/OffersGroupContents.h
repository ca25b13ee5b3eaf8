// The sections that sell offers: either all tabs as shelves, one below the other, or one tab at a time.
#pragma once

#include "Features/Shop/ShopGroupContent.h"
#include "Features/Shop/ShopOfferGroup.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Offers/OffersContent.h"

namespace vettle {

class ShopShelf : public View {
public:
    void Show(const ShopTab& tab);

private:
    Part<Label> _nameText{this, "nameText"};
    Part<Image> _board{this, "board"};
    Part<View> _cards{this, "cards"};
};

class ShopGroupContentCurrency : public ShopGroupContent {
public:
    void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) override;

private:
    Part<ScrollView> _contentRoot{this, "contentRoot"};
    Template<ShopShelf> _shelf{this, "shelf"};
};

// Free offers have their own place, where the shopkeeper holds them out to the player.
class ShopGroupContentTabs : public ShopGroupContent {
public:
    void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) override;
    bool ContentIsEmpty() const override;

private:
    void SelectTab(int index);
    void RefreshBadges();

    ShopSection _section;
    std::vector<const ShopTab*> _tabs;
    std::vector<ShopOfferTab*> _buttons;
    int _selected = -1;
    OffersContent* _gifts = nullptr;
    OffersContent* _offers = nullptr;
    Part<ScrollView> _tabNavigation{this, "tabNavigation"};
    Part<View> _giftsPlace{this, "giftsPlace"};
    Part<ScrollView> _contentNavigation{this, "contentNavigation"};
    Part<Label> _nothingMore{this, "nothingMore"}; // beside the free offers, when all others are sold
    Template<ShopOfferTab> _tab{this, "tab"};
};

} // namespace vettle
