#pragma once

#include "Features/Shop/ShopGroupContent.h"
#include "Features/Shop/ShopOfferGroup.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The shop: a column of sections, and the content of the selected one.
class ShopWindow : public WindowBase, public IShopWindow {
public:
    void SelectGroup(const Text& section) override;
    void ScrollToOffer(const Text& offer) override;

private:
    struct Group {
        SectionId id;
        ShopSection section;
        ShopOfferGroup* button = nullptr;
        AssetReference<ShopOfferGroup> buttonTemplate;
    };

    void OnStateOpening() override;
    void OnStateClosing() override;

    void Refresh(); // rebuilds everything; the section stays selected
    void RefreshKind(ShopSectionKind kind);
    void RefreshBadges();
    bool IsListed(const ShopSection& section) const;
    void CreateGroups();
    void GroupClicked(const SectionId& id);
    void Select(const SectionId& id);
    bool SelectFirst(); // false if no section is available
    void ShowContent(const ShopSection& section);
    void ClearContent();
    void CheckContentIsEmpty();
    void ShowSelected();
    Group* FindGroup(const SectionId& id);

    std::vector<Group> _groups;
    SectionId _selected;
    Text _tab; // requested by the opener; empty after it was shown
    std::string _source;
    Handle<ShopGroupContent> _content;
    AssetReference<ShopGroupContent> _contentTemplate;
    std::vector<Subscription> _subscriptions; // they end when the window begins to close

    Part<View> _offersContentHolder{this, "offersContentHolder"};
    Part<Label> _contentEmptyObj{this, "contentEmptyObj"};
    Part<Label> _title{this, "title"};
    Part<ScrollView> _groupNavigation{this, "groupNavigation"};
    Part<UICurrencyComponent> _uiCurrencyComponent{this, "uiCurrencyComponent"};
};

void SendShopNavigation(const SectionId& section, const ShopTabId& tab, const std::string& source);
std::string ShopPlaceName(const SectionId& section, const ShopTabId& tab = {}); // such as "Currency_null"

} // namespace vettle
