#pragma once

#include "Platform/Values/Text.h"

namespace vettle {

// What others may ask of the shop while its window is open.
class IShopWindow {
public:
    virtual ~IShopWindow() = default;
    virtual void SelectGroup(const Text& section) = 0; // by the section's id; an unknown one changes nothing
};

} // namespace vettle
