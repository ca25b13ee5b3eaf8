#pragma once

#include "Platform/Engine/UI/View.h"
#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(GlowState, None, LightBlue, Green);

// Draws the surroundings of a cell from behind it: a border, a glow, and the mark of a selected cell.
class ItemFrame : public View {
public:
    Watched<bool> hasLining;
    Watched<GlowState> glow;
    Watched<bool> isClaimable; // the player can claim the content of the cell
    Watched<bool> isSelected;

    void Draw(Brush& brush) override;
};

} // namespace vettle
