#pragma once

#include "Platform/Engine/UI/View.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// A dark picture on a background in the colour of its rarity.
class ItemTile : public View {
public:
    Watched<std::string> sprite;
    Watched<Rarity> rarity;
    Watched<std::string> ground; // behind the picture; if empty, the one of the rarity is used

    void Draw(Brush& brush) override;
};

} // namespace vettle
