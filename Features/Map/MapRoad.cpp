#include "Features/Map/MapRoad.h"

#include "Platform/Engine/Scene/Path.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"

namespace vettle {

constexpr const char* kDrawIn = "_Draw_In";
constexpr int kResolution = 10;                                                // points between two bends
constexpr float kBed = 1.78f, kUnreached = 0.73f, kCore = 0.6f, kLight = 2.6f; // shares of the road's width

MapRoad::MapRoad() { material = std::make_shared<Material>(); }

void MapRoad::Connect(Vector2 from, Vector2 to) {
    std::vector<Vector2> through = points;
    through.insert(through.begin(), from);
    through.push_back(to);
    points = SmoothPath(through, kResolution);
}

void MapRoad::SetGround(Color bed, Color ahead) {
    _bed = bed;
    _ahead = ahead;
}

void MapRoad::SetVisible(bool isVisible) { (*material)->Set(kDrawIn, isVisible ? 1.0f : 0.0f); }

Motion MapRoad::DrawIn(Duration length) const {
    return ChangeFrom(0.0f, 1.0f, length, [road = *material](float share) { road->Set(kDrawIn, share); });
}

void MapRoad::Draw(Brush& brush) {
    const Look& look = brush.GetLook();
    const float reached = (*material)->Get(kDrawIn, 1.0f);
    DrawShare(brush, 1, width * kBed, _bed);
    if (reached < 1) DrawShare(brush, 1, width * kUnreached, _ahead);
    DrawShare(brush, reached, width, look.GetColor("roadEdge"));
    DrawShare(brush, reached, width * kCore, color);
    if (reached <= 0 || reached >= 1) return;
    const Vector2 light = PointAt(reached); // at the end of the part that is drawn in
    const Vector2 half{width * kLight, width * kLight};
    brush.DrawGlow({light - half, light + half}, look.GetColor("scrapGlow"), 0.2f);
}

} // namespace vettle
