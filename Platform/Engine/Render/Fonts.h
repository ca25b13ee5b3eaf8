// The game's typefaces and icons: texts as rows of glyphs, glyphs as masks, drawn once for every size in use.
#pragma once

#include "Platform/Engine/Render/Painter.h"

namespace vettle {

enum class Typeface : std::uint8_t { Title, Text, Icons };

struct Glyph { // measures are for a text of size 1
    std::uint8_t font = 0;
    unsigned index = 0;  // in the font
    unsigned letter = 0; // the first of the text that it shows
    float advance = 0;
    Vector2 offset;
};

struct GlyphPicture {
    Mask mask;
    int left = 0; // of the mask, from where the pen stands
    int top = 0;  // of the mask, above the line
};

struct FontFile {
    std::string name;
    int face = 0; // of a file that has several

    bool operator==(const FontFile&) const = default;
};

class Fonts {
public:
    Fonts();
    ~Fonts();

    std::vector<Glyph> Shape(Typeface face, std::u32string_view text) const;
    const GlyphPicture& Draw(const Glyph& glyph, int pixels, int outline = 0); // only that many pixels around its edge
    float CapHeight(Typeface face) const;                                      // of a text of size 1

    // By its name in the icon font, nothing when it has none such.
    std::optional<char32_t> FindIcon(std::string_view name);

    // Asked for what the typeface itself lacks, the first one first. Each counts once.
    void AddFallback(const FontFile& file);
    std::size_t Count() const { return _fonts.size(); }
    std::u32string FindMissing(std::u32string_view text) const;

private:
    struct Font;

    std::uint8_t FindFont(Typeface face, char32_t letter) const;
    void ShapeRun(std::uint8_t font, std::u32string_view text, unsigned from, unsigned to,
                  std::vector<Glyph>& glyphs) const;

    std::vector<std::unique_ptr<Font>> _fonts; // the typefaces, then the fallbacks
    std::unordered_map<std::uint64_t, GlyphPicture> _pictures;
    std::string _iconNames;
};

} // namespace vettle
