// A colour with its opacity. All values are from 0 to 1.
#pragma once

namespace vettle {

struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    // Reads "#RRGGBB" or "#RRGGBBAA". Returns null for any other text.
    static std::optional<Color> Parse(std::string_view text);
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    friend Color operator+(Color x, Color y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
    friend Color operator-(Color x, Color y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
    friend Color operator*(Color x, float factor) { return {x.r * factor, x.g * factor, x.b * factor, x.a * factor}; }
    friend Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    friend bool operator==(Color, Color) = default;
};

} // namespace vettle
