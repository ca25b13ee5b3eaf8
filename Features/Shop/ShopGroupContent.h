#pragma once

#include "Platform/Engine/UI/View.h"
#include "Services/Shop/ShopService.h"
#include "UI/Items/UICurrencyComponent.h"

namespace vettle {

// What a section shows. It fills the window behind the column of sections, and is built anew each time that its section
// is chosen. Its template stands in the catalogue under the name that the section's data has for it.
class ShopGroupContent : public View {
public:
    virtual void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) = 0;
    virtual bool ContentIsEmpty() const { return false; }
    virtual void ActivateTab(const Text& /*id*/) {} // asked for by who opened the shop
    virtual Text ActiveTab() const { return {}; }   // to ask for it again when all is built anew

    Event<> contentUpdated;        // ask again whether it is empty
    Event<Text> sectionRedirected; // the player goes on to another section
};

inline bool HasTabRow(const ShopSection& section, std::size_t tabs) {
    return tabs > 1 || !section.config->hideTabListForOneTab;
}

} // namespace vettle
