#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// A pile of a currency. Larger amounts lie in a crate, and the largest on a cart.
class CurrencyPile : public View {
public:
    Watched<std::string> sprite;
    Watched<int> rank;         // from 0 (a handful) to 3 (a cart)
    Watched<std::string> mark; // the text on the crate, such as "×2"

    void Draw(Brush& brush) override;
};

} // namespace vettle
