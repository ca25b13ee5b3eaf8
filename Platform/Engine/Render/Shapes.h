// Convex shapes: each covers one stretch of a horizontal line.
#pragma once

#include "Platform/Engine/Scene/Transform.h"

namespace vettle {

struct Stretch {
    float left = 0;
    float right = 0;
};

// An upright box with elliptical corners.
class RoundedBox {
public:
    RoundedBox(const Box& box, Vector2 corner, bool isOpenBelow = false)
        : _box(box), _corner{std::min(corner.x, box.Size().x / 2), std::min(corner.y, box.Size().y / 2)},
          _lowerCorners(isOpenBelow ? box.max.y + _corner.y : box.max.y) {}

    float Top() const { return _box.min.y; }
    float Bottom() const { return _box.max.y; }
    Stretch At(float y) const {
        const float intoCorner = _corner.y - std::min(y - _box.min.y, _lowerCorners - y);
        if (intoCorner <= 0) return {_box.min.x, _box.max.x};
        const float height = intoCorner / _corner.y;
        const float inset = _corner.x * (1 - std::sqrt(std::max(0.0f, 1 - height * height)));
        return {_box.min.x + inset, _box.max.x - inset};
    }

private:
    Box _box;
    Vector2 _corner;
    float _lowerCorners; // lower end of the corners; below the box if they are square
};

// A rounded box that is rotated or slanted. Its outline is a ring of points.
class RotatedBox {
public:
    RotatedBox(const Transform& place, const Box& box, Vector2 corner);

    float Top() const { return _top; }
    float Bottom() const { return _bottom; }
    Stretch At(float y) const;

private:
    static constexpr int kPointsOfCorner = 9;

    std::array<Vector2, 4 * kPointsOfCorner> _outline;
    float _top;
    float _bottom;
};

class Triangle {
public:
    explicit Triangle(const std::array<Vector2, 3>& corners) : _corners(corners) {}

    float Top() const { return std::min({_corners[0].y, _corners[1].y, _corners[2].y}); }
    float Bottom() const { return std::max({_corners[0].y, _corners[1].y, _corners[2].y}); }
    Stretch At(float y) const;

private:
    std::array<Vector2, 3> _corners;
};

// All points on one side of a line through `point`.
struct HalfPlane {
    Vector2 point;
    Vector2 inwards;

    Stretch At(float y) const;
};

// The part of a shape that a clock hand sweeps from 12 o'clock. It covers at most half of the shape; a larger part
// needs two sectors.
template <class Shape> class Sector {
public:
    Sector(Shape shape, HalfPlane half, HalfPlane hand) : _shape(std::move(shape)), _half(half), _hand(hand) {}

    float Top() const { return _shape.Top(); }
    float Bottom() const { return _shape.Bottom(); }
    Stretch At(float y) const {
        const Stretch whole = _shape.At(y), half = _half.At(y), hand = _hand.At(y);
        return {std::max({whole.left, half.left, hand.left}), std::min({whole.right, half.right, hand.right})};
    }

private:
    Shape _shape;
    HalfPlane _half, _hand;
};

} // namespace vettle
