#include "Platform/Engine/UI/Line.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {

void Line::Draw(Brush& brush) {
    for (std::size_t i = 1; i < points->size(); ++i) {
        const Vector2 from = points->at(i - 1);
        const Vector2 way = points->at(i) - from;
        const float angle = std::atan2(way.y, way.x) * 57.2957795f;
        const Brush::Turn turn(brush, Transform::Of(from, angle, {1, 1}));
        const float half = width / 2;
        brush.FillBox({{-half, -half}, {way.Length() + half, half}}, half, color);
    }
}

} // namespace vettle
