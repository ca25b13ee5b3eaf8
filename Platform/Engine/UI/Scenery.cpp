#include "Platform/Engine/UI/Scenery.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {

constexpr float kFloorShare = 0.4f; // of the height
constexpr float kRailDrop = 60;     // from the upper edge
constexpr float kPostDrop = 120;

constexpr float kLampsApart = 470; // from the middle, beside whatever stands there
constexpr float kLampDrop = 168;

Scenery::Scenery() { Stretch(); }

static Box Around(Vector2 centre, float width, float height) {
    const Vector2 half{width / 2, height / 2};
    return {centre - half, centre + half};
}

static void DrawLamp(Brush& brush, Vector2 place, float ceiling) {
    const Look& look = brush.GetLook();
    for (const float width : {680, 440, 250}) // few large circles: the room is drawn whenever a robot breathes
        brush.FillBox(Around(place, width, width), width / 2, look.GetColor("brass").WithAlpha(0.04f));
    brush.FillBox({{place.x - 4, place.y}, {place.x + 4, ceiling}}, {}, look.GetColor("edge"));
    brush.FillBox(Around(place - Vector2{0, 24}, 76, 44), 22, look.GetColor("warmEye"));
    brush.FillBox(Around(place, 170, 48), 24, look.GetColor("brassDark"));
}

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
    for (const float side : {-kLampsApart, kLampsApart})
        DrawLamp(brush, {Rectangle().Centre().x + side, max.y - kLampDrop}, max.y);
}

} // namespace vettle
