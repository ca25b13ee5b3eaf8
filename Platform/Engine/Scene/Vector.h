// Points, sizes and boxes. y points up, in the world and on a canvas.
#pragma once

namespace vettle {

inline float ToRadians(float degrees) { return degrees * 0.0174532925f; }
inline float ToDegrees(float radians) { return radians * 57.2957795f; }

struct Vector2 {
    float x = 0;
    float y = 0;

    friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vector2 operator*(Vector2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend Vector2 operator/(Vector2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }
    friend bool operator==(Vector2, Vector2) = default;
    float Length() const { return std::hypot(x, y); }
    float Angle() const { return ToDegrees(std::atan2(y, x)); } // in degrees, counterclockwise from the x axis
};

struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}
    constexpr operator Vector2() const { return {x, y}; }

    friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vector3 operator*(Vector3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
    friend bool operator==(Vector3, Vector3) = default;
    float Length() const { return std::hypot(x, y, z); }
};

struct Box {
    Vector2 min;
    Vector2 max;

    Vector2 Size() const { return max - min; }
    Vector2 Centre() const { return (min + max) * 0.5f; }
    bool IsEmpty() const { return !(min.x < max.x && min.y < max.y); }
    bool Contains(Vector2 point) const {
        return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y;
    }
    friend bool operator==(const Box&, const Box&) = default;
};

inline Box Join(const Box& a, const Box& b) { // the smallest box around both
    return {{std::min(a.min.x, b.min.x), std::min(a.min.y, b.min.y)},
            {std::max(a.max.x, b.max.x), std::max(a.max.y, b.max.y)}};
}

inline Box Common(const Box& a, const Box& b) { // the part that lies in both
    const Vector2 min{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)};
    return {min, {std::max(min.x, std::min(a.max.x, b.max.x)), std::max(min.y, std::min(a.max.y, b.max.y))}};
}

} // namespace vettle
