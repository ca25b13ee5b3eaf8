#include "UI/Items/ItemFrame.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {

void ItemFrame::Draw(Brush& brush) {
    if (!hasLining && !isSelected && !isClaimable && glow == GlowState::None) return;
    Look& look = brush.GetLook();
    const Box cell = Rectangle();
    const BoxStyle& ground = look.GetBox("cell");
    const auto fillBehind = [&](float border, Color color) {
        const Vector2 around{border, border};
        brush.FillBox({cell.min - around, cell.max + around}, ground.corner + border, color);
    };
    const auto shine = [&](std::string_view color) { // the layers overlap, so the glow is brightest near the cell
        for (float border = 26; border > 0; border -= 2) fillBehind(border, look.GetColor(color).WithAlpha(0.09f));
    };
    if (isClaimable) shine("brass");
    if (glow != GlowState::None) shine(glow == GlowState::Green ? "good" : "waterGlow");
    if (hasLining) fillBehind(5, look.GetColor("steelDark"));
    if (isSelected) fillBehind(7, look.GetColor("brass"));
    brush.DrawBox(cell, ground);
    if (!isSelected) return;

    const Vector2 half{20, 20};
    const Box mark{cell.max - half, cell.max + half}; // on the cell's corner, where no cell has content
    brush.FillBox(mark, half.x, look.GetColor("brass"));
    brush.DrawIcon({mark.min + half * 0.4f, mark.max - half * 0.4f}, look.GetPicture("check-bold brassInk"));
}

} // namespace vettle
