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

struct BoxStyle {
    Color color{0, 0, 0, 0};
    float corner = 0;
    float lip = 0; // the same box, this much lower, under what can be pressed
    Color lipColor;
    Color ink;                // of what is written on it
    bool isOpenBelow = false; // the head of something larger: its lower corners are square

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

    // A name without a row of its own may be one of the icon font.
    IconStyle GetPicture(std::string_view sprite);

    Fonts fonts;

private:
    template <class T> using Roles = std::map<std::string, T, std::less<>>;

    Roles<Color> _colors;
    Roles<TextStyle> _texts;
    Roles<BoxStyle> _boxes;
    Roles<IconStyle> _pictures;
    Roles<std::string> _rows;
};

} // namespace vettle
