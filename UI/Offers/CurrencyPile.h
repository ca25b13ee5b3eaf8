#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// So much of a currency that it needs a crate, and in the end a cart.
class CurrencyPile : public View {
public:
    Watched<std::string> sprite;
    Watched<int> rank;         // 0: a handful; 3: a cart
    Watched<std::string> mark; // on the crate: "×2"

    void Draw(Brush& brush) override;
};

} // namespace vettle
