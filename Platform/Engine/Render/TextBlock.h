// A text with its layout: lines, colours, inline pictures and links. It can be drawn at any scale.
#pragma once

#include "Platform/Engine/Render/Look.h"

namespace vettle {

struct TextShape {
    Typeface font = Typeface::Title;
    float size = 30;
    float align = 0.5f;         // 0: left, 0.5: centred, 1: right
    std::optional<float> width; // maximum width of a line; null: unlimited

    bool operator==(const TextShape&) const = default;
};

class TextBlock {
public:
    struct Letter {
        Glyph glyph;
        Vector2 pen; // relative to the block's upper left corner; y points up
        float size = 0;
        std::optional<Color> color; // null: the colour of the whole text
        int link = -1;
        char32_t code = 0;
    };
    struct Link {
        std::string id;
        std::vector<Box> boxes; // areas of its letters
    };

    TextBlock() = default;
    TextBlock(Look& look, std::string_view text, const TextShape& shape);

    const std::vector<Letter>& Letters() const { return _letters; }
    const std::vector<Link>& Links() const { return _links; }
    Vector2 Size() const { return _size; }

private:
    struct Line {
        std::size_t from;
        std::size_t to;
        float width;
    };

    void AddRuns(Look& look, std::string_view text, const TextShape& shape);
    std::vector<Line> BreakLines(float width) const;
    void Place(const std::vector<Line>& lines, const TextShape& shape, float capHeight);
    void BoxLinks();

    std::vector<Letter> _letters;
    std::vector<Link> _links;
    Vector2 _size;
};

// Stores the layout of a text until the text, the style or the available room changes.
class TextCache {
public:
    // If `room` is set, a text that does not fit is broken into lines or shrunk to as little as half its size. A text
    // that leaves room grows up to `maxScale` times its size.
    const TextBlock& Get(Look& look, const std::string& text, const TextShape& shape, Vector2 room = {},
                         float maxScale = 1);

private:
    struct Key {
        std::string text;
        TextShape shape;
        Vector2 room;
        float maxScale = 1;
        std::size_t fonts = 0;

        bool operator==(const Key&) const = default;
    };

    Key _key;
    TextBlock _block;
};

} // namespace vettle
