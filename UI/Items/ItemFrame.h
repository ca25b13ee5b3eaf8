#pragma once

#include "Platform/Engine/UI/View.h"
#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(GlowState, None, LightBlue, Green);

// What shows around a cell, from behind it: paper of its own, a glow, the border of what is chosen.
class ItemFrame : public View {
public:
    Watched<bool> hasLining;
    Watched<GlowState> glow;
    Watched<bool> isWaiting; // for the player, who may take what is in it
    Watched<bool> isSelected;

    void Draw(Brush& brush) override;
};

} // namespace vettle
