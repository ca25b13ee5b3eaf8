#include "Platform/Engine/Render/Fonts.h"

#include "Platform/Engine/Core/GameFiles.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_STROKER_H
#include <hb.h>

namespace vettle {
namespace {

constexpr std::size_t kMaxPixels = 16 << 20; // in each of both caches, with one byte for each pixel

template <auto Free> struct FreeWith {
    void operator()(auto* object) const { Free(object); }
};
template <class T, auto Free> using Owned = std::unique_ptr<T, FreeWith<Free>>;

GlyphPicture ToPicture(const FT_Bitmap& bitmap, int left, int top) {
    GlyphPicture picture{{static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), {}}, left, top};
    picture.mask.cover.reserve(std::size_t{bitmap.width} * bitmap.rows);
    for (unsigned row = 0; row < bitmap.rows; ++row) {
        const unsigned char* const cover = bitmap.buffer + static_cast<std::ptrdiff_t>(row) * bitmap.pitch;
        picture.mask.cover.insert(picture.mask.cover.end(), cover, cover + bitmap.width);
    }
    return picture;
}

GlyphPicture DrawEdge(FT_Library library, FT_GlyphSlot slot, int width) {
    FT_Stroker newStroker = nullptr;
    FT_Glyph shape = nullptr;
    if (FT_Stroker_New(library, &newStroker) != 0) return {};
    const Owned<FT_StrokerRec_, FT_Stroker_Done> stroker(newStroker);
    FT_Stroker_Set(stroker.get(), width * 64, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    if (FT_Get_Glyph(slot, &shape) != 0) return {};
    GlyphPicture picture;
    if (FT_Glyph_Stroke(&shape, stroker.get(), true) == 0 &&
        FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto& drawn = *reinterpret_cast<FT_BitmapGlyph>(shape);
        picture = ToPicture(drawn.bitmap, drawn.left, drawn.top);
    }
    FT_Done_Glyph(shape);
    return picture;
}

} // namespace

struct Fonts::Font {
    explicit Font(const FontFile& file) : file(file) {
        const std::string path = GameFile(file.name);
        FT_Library newLibrary = nullptr;
        FT_Face newFace = nullptr;
        if (FT_Init_FreeType(&newLibrary) == 0) library.reset(newLibrary);
        if (!library || FT_New_Face(library.get(), path.c_str(), file.face, &newFace) != 0)
            throw std::runtime_error("the font " + file.name + " cannot be read");
        face.reset(newFace);
        const Owned<hb_blob_t, hb_blob_destroy> bytes(hb_blob_create_from_file(path.c_str()));
        const Owned<hb_face_t, hb_face_destroy> shapes(hb_face_create(bytes.get(), static_cast<unsigned>(file.face)));
        shaper.reset(hb_font_create(shapes.get()));
    }

    float ToSize(auto units) const { return static_cast<float>(units) / static_cast<float>(face->units_per_EM); }
    bool Has(char32_t letter) const { return FT_Get_Char_Index(face.get(), letter) != 0; }

    const FontFile file;
    Owned<FT_LibraryRec_, FT_Done_FreeType> library;
    Owned<FT_FaceRec_, FT_Done_Face> face;
    Owned<hb_font_t, hb_font_destroy> shaper;
};

Fonts::Fonts() {
    for (const char* file : {"Fonts/Title.otf", "Fonts/Text.ttf", "Fonts/Icons.ttf"}) AddFallback({file});
}

Fonts::~Fonts() = default;

void Fonts::AddFallback(const FontFile& file) {
    if (std::ranges::none_of(_fonts, [&](const auto& font) { return font->file == file; }))
        _fonts.push_back(std::make_unique<Font>(file));
}

std::u32string Fonts::FindMissing(std::u32string_view text) const {
    std::u32string missing;
    for (const char32_t letter : text)
        if (std::ranges::none_of(_fonts, [&](const auto& font) { return font->Has(letter); })) missing += letter;
    return missing;
}

std::uint8_t Fonts::FindFont(Typeface face, char32_t letter) const {
    const auto own = static_cast<std::uint8_t>(face);
    if (_fonts[own]->Has(letter)) return own;
    for (std::uint8_t i = 0; i < _fonts.size(); ++i)
        if (_fonts[i]->Has(letter)) return i;
    return own;
}

std::vector<Glyph> Fonts::Shape(Typeface face, std::u32string_view text) const {
    std::vector<Glyph> glyphs;
    for (unsigned from = 0, to = 0; from < text.size(); from = to) {
        const std::uint8_t font = FindFont(face, text[from]);
        const auto isSame = [&](unsigned at) { return at < text.size() && FindFont(face, text[at]) == font; };
        // A space stays with the words beside it, because Hebrew and Arabic words follow each other to the left.
        while (isSame(++to) || (isSame(to + 1) && text[to] == ' ')) {
        }
        ShapeRun(font, text, from, to, glyphs);
    }
    return glyphs;
}

void Fonts::ShapeRun(std::uint8_t font, std::u32string_view text, unsigned from, unsigned to,
                     std::vector<Glyph>& glyphs) const {
    const Font& used = *_fonts[font];
    const Owned<hb_buffer_t, hb_buffer_destroy> buffer(hb_buffer_create());
    hb_buffer_add_utf32(buffer.get(), reinterpret_cast<const std::uint32_t*>(text.data()),
                        static_cast<int>(text.size()), from, static_cast<int>(to - from));
    hb_buffer_guess_segment_properties(buffer.get());
    hb_shape(used.shaper.get(), buffer.get(), nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer.get(), &count);
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({font,
                          infos[i].codepoint,
                          infos[i].cluster,
                          used.ToSize(places[i].x_advance),
                          {used.ToSize(places[i].x_offset), used.ToSize(places[i].y_offset)}});
}

void Fonts::ForgetUnused() {
    if (_pixels < kMaxPixels) return;
    _olderPictures = std::exchange(_pictures, {});
    _pixels = 0;
}

const GlyphPicture& Fonts::Draw(const Glyph& glyph, int pixels, int outline, int quarters) {
    const std::uint64_t key = std::uint64_t{glyph.font} << 56 | static_cast<std::uint64_t>(outline) << 48 |
                              static_cast<std::uint64_t>(pixels) << 32 | static_cast<std::uint64_t>(quarters) << 24 |
                              glyph.index;
    if (auto older = _olderPictures.extract(key)) {
        _pixels += older.mapped().mask.cover.size();
        _pictures.insert(std::move(older));
    }
    const auto [entry, isNew] = _pictures.try_emplace(key);
    GlyphPicture& picture = entry->second;
    if (!isNew) return picture;

    const Font& font = *_fonts[glyph.font];
    const FT_Face face = font.face.get();
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(std::max(1, pixels)));
    FT_Vector shift{quarters * 16, 0}; // in 64ths of a pixel
    FT_Set_Transform(face, nullptr, &shift);
    const FT_GlyphSlot slot = face->glyph;
    if (FT_Load_Glyph(face, glyph.index, FT_LOAD_NO_HINTING | (outline > 0 ? 0 : FT_LOAD_RENDER)) != 0) return picture;
    picture = outline > 0 ? DrawEdge(font.library.get(), slot, outline)
                          : ToPicture(slot->bitmap, slot->bitmap_left, slot->bitmap_top);
    _pixels += picture.mask.cover.size();
    return picture;
}

float Fonts::CapHeight(Typeface face) const {
    const Font& font = *_fonts[static_cast<std::size_t>(face)];
    if (FT_Load_Char(font.face.get(), 'H', FT_LOAD_NO_SCALE) != 0) return 0.7f;
    return font.ToSize(font.face->glyph->metrics.horiBearingY);
}

std::optional<char32_t> Fonts::FindIcon(std::string_view name) {
    if (_iconNames.empty()) _iconNames = ReadGameFile("Fonts/Icons.json");
    const std::string entry = "\"" + std::string(name) + "\": \"0x"; // "robot-happy": "0xf1719"
    const std::size_t place = _iconNames.find(entry);
    if (name.empty() || place == std::string::npos) return std::nullopt;
    std::uint32_t code = 0;
    const char* const digits = _iconNames.data() + place + entry.size();
    std::from_chars(digits, _iconNames.data() + _iconNames.size(), code, 16);
    return code;
}

} // namespace vettle
