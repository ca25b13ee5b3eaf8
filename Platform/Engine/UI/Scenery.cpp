#include "Platform/Engine/UI/Scenery.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {

constexpr float kFloorShare = 0.4f; // of the height
constexpr float kRailDrop = 60;     // from the upper edge
constexpr float kPostDrop = 120;

Scenery::Scenery() { Stretch(); }

void Scenery::Draw(Brush& brush) {
    const Look& look = brush.GetLook();
    const auto [min, max] = Rectangle();
    const float ground = min.y + Size().y * kFloorShare;
    brush.FillBox({{min.x, ground}, max}, {}, look.GetColor("wall"), look.GetColor("wallBelow"));
    for (float x = min.x + 60; x < max.x; x += 220)
        brush.FillBox({{x, ground}, {x + 16, max.y - kPostDrop}}, 8, look.GetColor("post"));
    for (float x = min.x + 140; x < max.x; x += 400)
        brush.FillBox({{x, max.y - kRailDrop - 14}, {x + 200, max.y - kRailDrop}}, 7, look.GetColor("rail"));
    brush.FillBox({min, {max.x, ground}}, {}, look.GetColor("floor"), look.GetColor("floorBelow"));
}

} // namespace vettle
