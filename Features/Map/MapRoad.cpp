#include "Features/Map/MapRoad.h"

#include "Platform/Engine/Scene/Path.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"

namespace vettle {

constexpr const char* kDrawIn = "_Draw_In";
constexpr int kResolution = 10; // points between two bends
constexpr float kBedWidth = 30;

MapRoad::MapRoad() { material = std::make_shared<Material>(); }

void MapRoad::Connect(Vector2 from, Vector2 to) {
    std::vector<Vector2> through = points;
    through.insert(through.begin(), from);
    through.push_back(to);
    points = SmoothPath(through, kResolution);
}

void MapRoad::SetVisible(bool isVisible) { (*material)->Set(kDrawIn, isVisible ? 1.0f : 0.0f); }

Motion MapRoad::DrawIn(Duration length) const {
    return ChangeFrom(0.0f, 1.0f, length, [road = *material](float share) { road->Set(kDrawIn, share); });
}

void MapRoad::Draw(Brush& brush) {
    DrawShare(brush, 1, kBedWidth, brush.GetLook().GetColor("edge"));
    DrawShare(brush, 1, width, brush.GetLook().GetColor("rail"));
    Line::Draw(brush);
}

} // namespace vettle
