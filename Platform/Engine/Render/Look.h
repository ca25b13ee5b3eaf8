// The visual style that all screens share. Content/Look.json defines colours, texts and boxes by their role,
// Content/Pictures defines pictures by the name of their sprite.
#pragma once

#include "Platform/Engine/Render/Fonts.h"

namespace vettle {

struct TextStyle {
    Typeface font = Typeface::Title;
    float size = 30;
    Color color;
    float shadow = 0; // how far below the text its dark copy is drawn; 0: no shadow
};

// The background behind texts and boxes. Texts are dark on cream and light everywhere else, so the look defines a
// counterpart on cream for many colours.
enum class Ground { Any, Night, Cream };

struct BoxStyle {
    Color color{0, 0, 0, 0};
    std::optional<Color> below = {}; // colour at the lower edge; null: the same as `color`
    float corner = 0;
    float lip = 0; // height of the visible edge below a box that the player can press
    Color lipColor;
    Color ink;                   // colour of texts on the box
    bool isOpenBelow = false;    // the lower corners are square, because a larger box continues below
    Ground ground = Ground::Any; // the background that the box gives its content
    float shadow = 0;            // how far the shadow reaches around the box

    bool operator==(const BoxStyle&) const = default;
};

struct IconStyle {
    char32_t icon = 0;
    Color color;
};

class Look {
public:
    Look();

    // These throw if the role is unknown. `GetColor` also accepts "#RRGGBB" and "#RRGGBBAA".
    Color GetColor(std::string_view role) const;
    const TextStyle& GetText(std::string_view role) const;
    const BoxStyle& GetBox(std::string_view role) const;
    // These return the counterpart on cream, or the colour itself if it has none.
    Color InkOnCream(Color color) const { return FindCounterpart(_inksOnCream, color); }
    Color BoxOnCream(Color color) const { return FindCounterpart(_boxesOnCream, color); }

    // `sprite` can also be the name of an icon. An unknown name is logged and shows the picture "unknown".
    IconStyle GetPicture(std::string_view sprite);

    Fonts fonts;

private:
    template <class T> using Roles = std::map<std::string, T, std::less<>>;
    using Counterparts = std::vector<std::pair<Color, Color>>;

    static Color FindCounterpart(const Counterparts& counterparts, Color color);

    Roles<Color> _colors;
    Counterparts _inksOnCream, _boxesOnCream;
    Roles<TextStyle> _texts;
    Roles<BoxStyle> _boxes;
    Roles<IconStyle> _pictures;
    Roles<std::string> _rows;
};

} // namespace vettle
