// Splits a text with tags into runs of one size, colour and link.
#pragma once

#include "Platform/Engine/Render/Color.h"

namespace vettle {

struct TextRun {
    std::u32string text;
    std::string sprite; // shown instead of a text
    float size = 0;
    std::optional<Color> color;
    int link = -1;
};

struct RichText {
    std::vector<TextRun> runs;
    std::vector<std::string> links;
};

// Supports <color=#RRGGBB>, <size=+20>, <sprite name=infinity>, <sprite index=41>, <link="id"> and the closing tags.
// Other tags are shown as text.
RichText ParseRichText(std::string_view text, float size);

} // namespace vettle
