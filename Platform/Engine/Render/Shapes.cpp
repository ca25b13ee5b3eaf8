#include "Platform/Engine/Render/Shapes.h"

namespace vettle {

RotatedBox::RotatedBox(const Transform& place, const Box& box, Vector2 corner) {
    const Vector2 half = box.Size() * 0.5f;
    const Vector2 radius{std::min(corner.x, half.x), std::min(corner.y, half.y)};
    for (std::size_t i = 0; i < _outline.size(); ++i) {
        const std::size_t quarter = i / kPointsOfCorner;
        const float degrees = 90.0f * static_cast<float>(quarter) +
                              90.0f * static_cast<float>(i % kPointsOfCorner) / (kPointsOfCorner - 1);
        const Vector2 round = Transform::Of({}, degrees, {1, 1}).right;
        const Vector2 side{quarter == 0 || quarter == 3 ? 1.0f : -1.0f, quarter < 2 ? 1.0f : -1.0f};
        _outline[i] = place(box.Centre() + side * (half - radius) + round * radius);
    }
    const auto [top, bottom] = std::ranges::minmax(_outline, {}, &Vector2::y);
    _top = top.y;
    _bottom = bottom.y;
}

// Returns the part of the horizontal line at `y` that lies inside a convex ring.
static Stretch IntersectRing(std::span<const Vector2> ring, float y) {
    Stretch stretch{std::numeric_limits<float>::max(), std::numeric_limits<float>::lowest()};
    for (std::size_t i = 0; i < ring.size(); ++i) {
        const Vector2 from = ring[i];
        const Vector2 to = ring[(i + 1) % ring.size()];
        if (std::min(from.y, to.y) > y || std::max(from.y, to.y) < y || from.y == to.y) continue;
        const float x = from.x + (to.x - from.x) * (y - from.y) / (to.y - from.y);
        stretch = {std::min(stretch.left, x), std::max(stretch.right, x)};
    }
    return stretch;
}

Stretch RotatedBox::At(float y) const { return IntersectRing(_outline, y); }
Stretch Triangle::At(float y) const { return IntersectRing(_corners, y); }

Stretch HalfPlane::At(float y) const {
    constexpr float kFar = 1e7f;
    const float rest = -inwards.y * (y - point.y); // minimum of inwards.x * (x - point.x)
    if (std::abs(inwards.x) < 1e-6f) return rest <= 0 ? Stretch{-kFar, kFar} : Stretch{kFar, -kFar};
    const float x = std::clamp(point.x + rest / inwards.x, -kFar, kFar);
    return inwards.x > 0 ? Stretch{x, kFar} : Stretch{-kFar, x};
}

} // namespace vettle
