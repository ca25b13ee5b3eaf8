// The game's typefaces and icons. Converts texts to glyphs, and glyphs to pictures, which are cached by size.
#pragma once

#include "Platform/Engine/Render/Painter.h"

namespace vettle {

enum class Typeface : std::uint8_t { Title, Text, Icons };

struct Glyph { // measured for a font size of 1
    std::uint8_t font = 0;
    unsigned index = 0;  // in the font
    unsigned letter = 0; // index of its first letter in the text
    float advance = 0;
    Vector2 offset;
};

struct GlyphPicture {
    Mask mask;
    int left = 0; // from the pen position to the left edge of the mask
    int top = 0;  // from the baseline up to the top of the mask
};

struct FontFile {
    std::string name;
    int face = 0; // index of the typeface in a file with several

    bool operator==(const FontFile&) const = default;
};

class Fonts {
public:
    Fonts();
    ~Fonts();

    std::vector<Glyph> Shape(Typeface face, std::u32string_view text) const;
    // If `outline` is not 0, draws only an edge of that many pixels. Moves the glyph to the right by `quarters` of a
    // pixel. The result is valid until `ForgetUnused` has been called twice.
    const GlyphPicture& Draw(const Glyph& glyph, int pixels, int outline = 0, int quarters = 0);
    void ForgetUnused();                  // limits the memory; call it before each picture of the screen
    float CapHeight(Typeface face) const; // for a font size of 1

    // Finds an icon by its name in the icon font. Returns null if it does not exist.
    std::optional<char32_t> FindIcon(std::string_view name);

    // Adds a font for letters that the typeface lacks. Fallbacks are tried in the order in which they were added;
    // adding one twice has no effect.
    void AddFallback(const FontFile& file);
    std::size_t Count() const { return _fonts.size(); }
    std::u32string FindMissing(std::u32string_view text) const;

private:
    struct Font;

    std::uint8_t FindFont(Typeface face, char32_t letter) const;
    void ShapeRun(std::uint8_t font, std::u32string_view text, unsigned from, unsigned to,
                  std::vector<Glyph>& glyphs) const;

    std::vector<std::unique_ptr<Font>> _fonts; // the typefaces, then the fallbacks
    // Pictures that have not been used since `_pictures` was empty are in `_olderPictures`.
    std::unordered_map<std::uint64_t, GlyphPicture> _pictures, _olderPictures;
    std::size_t _pixels = 0; // of all `_pictures`
    std::string _iconNames;
};

} // namespace vettle
