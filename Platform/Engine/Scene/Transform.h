// Converts points from a node's own coordinates to those of its parent, the world or the screen.
#pragma once

#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

struct Transform {
    Vector2 right{1, 0}; // the result of one unit along the x axis; `up` is that for the y axis
    Vector2 up{0, 1};
    Vector2 origin;

    static Transform Of(Vector2 position, float degrees, Vector2 scale) {
        if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
        const float angle = ToRadians(degrees);
        const Vector2 turned{std::cos(angle), std::sin(angle)};
        return {turned * scale.x, Vector2{-turned.y, turned.x} * scale.y, position};
    }

    Vector2 operator()(Vector2 point) const { return origin + right * point.x + up * point.y; }
    Vector2 Direction(Vector2 direction) const { return right * direction.x + up * direction.y; }
    Transform operator*(const Transform& inner) const {
        return {Direction(inner.right), Direction(inner.up), (*this)(inner.origin)};
    }
    // If the transform has no area, the result maps all points to 0.
    Transform Inverse() const {
        const float area = right.x * up.y - right.y * up.x;
        if (area == 0) return {{0, 0}, {0, 0}, {0, 0}};
        const Transform back{{up.y / area, -right.y / area}, {-up.x / area, right.x / area}, {}};
        return {back.right, back.up, back.Direction(origin) * -1};
    }
    bool IsUpright() const { return right.y == 0 && up.x == 0; }

    friend bool operator==(const Transform&, const Transform&) = default;
};

// Returns the upright box around a transformed box.
inline Box Around(const Transform& place, const Box& box) {
    const std::array corners{place(box.min), place({box.min.x, box.max.y}), place(box.max),
                             place({box.max.x, box.min.y})};
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vector2::x);
    const auto [top, bottom] = std::ranges::minmax(corners, {}, &Vector2::y);
    return {{left.x, top.y}, {right.x, bottom.y}};
}

} // namespace vettle
