// A text laid out: lines, colours, inline pictures and links, ready to be drawn at any scale.
#pragma once

#include "Platform/Engine/Render/Look.h"

namespace vettle {

struct TextShape {
    Typeface font = Typeface::Title;
    float size = 30;
    float align = 0.5f;         // 0 left, 1 right
    std::optional<float> width; // lines are broken to fit into it

    bool operator==(const TextShape&) const = default;
};

class TextBlock {
public:
    struct Letter {
        Glyph glyph;
        Vector2 pen; // from the block's upper left corner, y upwards
        float size = 0;
        std::optional<Color> color; // its own, else the text's
        int link = -1;
        char32_t code = 0;
    };
    struct Link {
        std::string id;
        std::vector<Box> boxes; // of its letters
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

// Keeps a text laid out until something changes that it depends on.
class TextCache {
public:
    // With room given, a text that is too long for it is broken into lines, or becomes smaller, down to a half; one
    // that leaves some may become so much larger.
    const TextBlock& Get(Look& look, const std::string& text, const TextShape& shape, Vector2 room = {},
                         float largest = 1);

private:
    struct Key {
        std::string text;
        TextShape shape;
        Vector2 room;
        float largest = 1;
        std::size_t fonts = 0;

        bool operator==(const Key&) const = default;
    };

    Key _key;
    TextBlock _block;
};

} // namespace vettle
