#pragma once

#include "Platform/Values/Text.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

// The functions of the open shop window that other features may call.
class IShopWindow {
public:
    virtual ~IShopWindow() = default;
    virtual void SelectGroup(const Text& section) = 0; // takes the section's id; an unknown id changes nothing
    virtual void ScrollToOffer(const Text& offer) = 0; // scrolls within the current section
};

// Opens the shop. If it is already open, closes the rewards of a chest above it, selects the section and scrolls to the
// offer.
void OpenShop(ShopWindowParameter parameter);

} // namespace vettle
