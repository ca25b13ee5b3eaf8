#pragma once

#include "Platform/Engine/UI/View.h"
#include "Services/Shop/ShopService.h"
#include "UI/Items/UICurrencyComponent.h"

namespace vettle {

// The content of a section. It fills the window beside the column of sections, and is created again each time that the
// player selects the section. The section's data names its template.
class ShopGroupContent : public View {
public:
    virtual void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) = 0;
    virtual bool ContentIsEmpty() const { return false; }
    virtual void ActivateTab(const Text& /*id*/) {} // called if the shop was opened for this tab
    virtual Text ActiveTab() const { return {}; }   // is activated again when the content is rebuilt

    Event<> contentUpdated;        // the result of `ContentIsEmpty` may have changed
    Event<Text> sectionRedirected; // the player goes on to this section
};

inline bool HasTabRow(const ShopSection& section, std::size_t tabs) {
    return tabs > 1 || !section.config->hideTabListForOneTab;
}

} // namespace vettle
