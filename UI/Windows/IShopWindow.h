#pragma once

#include "Platform/Values/Text.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

// What others may ask of the shop while its window is open.
class IShopWindow {
public:
    virtual ~IShopWindow() = default;
    virtual void SelectGroup(const Text& section) = 0; // by the section's id; an unknown one changes nothing
    virtual void ScrollToOffer(const Text& offer) = 0; // of the section that is shown
};

// From anywhere. In a shop that is open already it chooses the section and scrolls there, and no more.
void OpenShop(ShopWindowParameter parameter);

} // namespace vettle
