// Colours, sizes and shapes by their role, so that all screens look like one game: Content/Look.json. Pictures by the
// name of their sprite: Content/Pictures.
#pragma once

#include "Platform/Engine/Render/Fonts.h"

namespace vettle {

struct TextStyle {
    Typeface font = Typeface::Title;
    float size = 30;
    Color color;
    float shadow = 0; // how much lower a dark copy stands
};

// What is written on cream is dark, on everything else light: each colour has a counterpart there.
enum class Ground { Any, Night, Cream };

struct BoxStyle {
    Color color{0, 0, 0, 0};
    std::optional<Color> below = {}; // at its lower edge
    float corner = 0;
    float lip = 0; // the same box, this much lower, under what can be pressed
    Color lipColor;
    Color ink;                   // of what is written on it
    bool isOpenBelow = false;    // the head of something larger: its lower corners are square
    Ground ground = Ground::Any; // of what stands on it
    float shadow = 0;            // how far it reaches around the box

    bool operator==(const BoxStyle&) const = default;
};

struct IconStyle {
    char32_t icon = 0;
    Color color;
};

class Look {
public:
    Look();

    // By their role; a colour also as "#RRGGBB" or "#RRGGBBAA". An unknown role is an error.
    Color GetColor(std::string_view role) const;
    const TextStyle& GetText(std::string_view role) const;
    const BoxStyle& GetBox(std::string_view role) const;
    // One without a counterpart stays as it is.
    Color InkOnCream(Color color) const { return Fit(_inksOnCream, color); }
    Color BoxOnCream(Color color) const { return Fit(_boxesOnCream, color); }

    // A name without a row of its own may be one of the icon font.
    IconStyle GetPicture(std::string_view sprite);

    Fonts fonts;

private:
    template <class T> using Roles = std::map<std::string, T, std::less<>>;

    Roles<Color> _colors;
    using Counterparts = std::vector<std::pair<Color, Color>>;
    static Color Fit(const Counterparts& counterparts, Color color);
    Counterparts _inksOnCream, _boxesOnCream;
    Roles<TextStyle> _texts;
    Roles<BoxStyle> _boxes;
    Roles<IconStyle> _pictures;
    Roles<std::string> _rows;
};

} // namespace vettle
