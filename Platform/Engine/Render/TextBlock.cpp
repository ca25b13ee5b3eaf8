#include "Platform/Engine/Render/TextBlock.h"

#include "Platform/Engine/Render/RichText.h"

namespace vettle {
namespace {

constexpr float kLineHeight = 1.2f; // relative to the font size

float Width(const TextBlock::Letter& letter) { return letter.glyph.advance * letter.size; }

// Scripts without spaces can break anywhere, but some marks never begin a line, and others never end one.
bool CanBreakBetween(char32_t code, char32_t next) {
    constexpr std::u32string_view kNeverFirst = U"%,.!?:;)”、。，！？：；）」』》", kNeverLast = U"（「『《";
    const bool isBreak = code == ' ' || (code >= 0x2e80 && code < 0xfb00) || (code >= 0xff00 && code < 0xfff0);
    return isBreak && kNeverFirst.find(next) == kNeverFirst.npos && kNeverLast.find(code) == kNeverLast.npos;
}

} // namespace

TextBlock::TextBlock(Look& look, std::string_view text, const TextShape& shape) {
    AddRuns(look, text, shape);
    const std::vector<Line> lines = BreakLines(shape.width.value_or(std::numeric_limits<float>::max()));
    for (const Line& line : lines) _size.x = std::max(_size.x, line.width);
    Place(lines, shape, look.fonts.CapHeight(shape.font));
    BoxLinks();
}

void TextBlock::AddRuns(Look& look, std::string_view text, const TextShape& shape) {
    const RichText rich = ParseRichText(text, shape.size);
    for (const std::string& id : rich.links) _links.push_back({id, {}});
    for (const TextRun& run : rich.runs) {
        const IconStyle icon = run.sprite.empty() ? IconStyle{} : look.GetPicture(run.sprite);
        const std::u32string letters = run.sprite.empty() ? run.text : std::u32string(1, icon.icon);
        const std::optional<Color> color = run.sprite.empty() ? run.color : icon.color;
        for (Glyph& glyph : look.fonts.Shape(run.sprite.empty() ? shape.font : Typeface::Icons, letters)) {
            const char32_t code = letters[glyph.letter];
            if (code == '\n') glyph.advance = 0;
            _letters.push_back({glyph, {}, run.size, color, run.link, code});
        }
    }
}

std::vector<TextBlock::Line> TextBlock::BreakLines(float width) const {
    std::vector<Line> lines{{0, 0, 0}};
    std::size_t breakAt = 0; // the last possible break in this line, and the line's width up to there
    float widthThere = 0;
    float x = 0;
    for (std::size_t i = 0; i < _letters.size(); ++i) {
        const Letter& letter = _letters[i];
        if (letter.code != ' ' && x + Width(letter) > width + 0.5f && breakAt > lines.back().from) {
            lines.back() = {lines.back().from, breakAt, widthThere};
            lines.push_back({breakAt, i, 0});
            x = 0;
            for (std::size_t k = breakAt; k < i; ++k) x += Width(_letters[k]);
        }
        if (CanBreakBetween(letter.code, i + 1 < _letters.size() ? _letters[i + 1].code : 0)) {
            breakAt = i + 1;
            widthThere = letter.code == ' ' ? x : x + Width(letter); // a space at the end of a line has no width
        }
        x += Width(letter);
        lines.back().to = i + 1;
        lines.back().width = x;
        if (letter.code == '\n') {
            lines.push_back({i + 1, i + 1, 0});
            x = 0;
        }
    }
    return lines;
}

void TextBlock::Place(const std::vector<Line>& lines, const TextShape& shape, float capHeight) {
    for (const Line& line : lines) {
        float size = line.from == line.to ? shape.size : 0;
        for (std::size_t i = line.from; i < line.to; ++i) size = std::max(size, _letters[i].size);
        const float baseline = -_size.y - size * (kLineHeight + capHeight) / 2; // centres capital letters in the line
        float x = (shape.width.value_or(_size.x) - line.width) * shape.align;
        for (std::size_t i = line.from; i < line.to; ++i) {
            _letters[i].pen = {x, baseline};
            x += Width(_letters[i]);
        }
        _size.y += size * kLineHeight;
    }
}

void TextBlock::BoxLinks() {
    for (const Letter& letter : _letters)
        if (letter.link >= 0) {
            const Vector2 corner = letter.pen - Vector2{0, letter.size * 0.3f};
            _links[letter.link].boxes.push_back({corner, corner + Vector2{Width(letter), letter.size * kLineHeight}});
        }
}

const TextBlock& TextCache::Get(Look& look, const std::string& text, const TextShape& shape, Vector2 room,
                                float maxScale) {
    Key key{text, shape, room, maxScale, look.fonts.Count()};
    if (key == _key) return _block;
    _key = std::move(key);
    if (room.x <= 0) return _block = TextBlock(look, text, shape);

    TextShape fitting = shape;
    fitting.width = room.x;
    for (const float share : {maxScale, (maxScale + 1) / 2, 1.0f, 0.9f, 0.8f, 0.7f, 0.6f, 0.5f}) {
        fitting.size = shape.size * share;
        _block = TextBlock(look, text, fitting);
        const float overhang = fitting.size * 0.2f; // letters don't use the lowest part of a line
        if (_block.Size().x <= room.x + 0.5f && (room.y <= 0 || _block.Size().y <= room.y + overhang + 0.5f)) break;
    }
    return _block;
}

} // namespace vettle
