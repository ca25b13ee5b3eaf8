#include "Platform/Engine/UI/Brush.h"

#include "Platform/Engine/Render/Painter.h"

namespace vettle {

constexpr int kRaysSize = 256; // pixels; drawn as large as is asked for

static Mask MakeRays() {
    constexpr float half = kRaysSize / 2.0f;
    constexpr float count = 12;
    Mask rays{kRaysSize, kRaysSize, {}};
    for (int y = 0; y < kRaysSize; ++y)
        for (int x = 0; x < kRaysSize; ++x) {
            const Vector2 way{(static_cast<float>(x) + 0.5f) / half - 1, (static_cast<float>(y) + 0.5f) / half - 1};
            const float wave = 0.5f + std::cos(std::atan2(way.y, way.x) * count) / 2;
            const float edge = std::clamp((wave - 0.35f) / 0.3f, 0.0f, 1.0f);
            const float fading = std::max(0.0f, 1 - way.Length());
            rays.cover.push_back(static_cast<std::uint8_t>(255 * edge * edge * (3 - 2 * edge) * fading));
        }
    return rays;
}

void Brush::FillBox(const Box& box, float corner, Color color, bool isOpenBelow) {
    if (color.a > 0) _painter.FillBox(_toPixels, box, {corner, corner}, color.WithAlpha(color.a * _alpha), isOpenBelow);
}

void Brush::FillBox(const Box& box, Vector2 corner, Color top, Color bottom) {
    _painter.FillBox(_toPixels, box, corner, top.WithAlpha(top.a * _alpha), bottom.WithAlpha(bottom.a * _alpha));
}

void Brush::FillAround(const Box& box, const Box& clear, float corner, float softness, Color color) {
    _painter.FillAround(_toPixels, box, clear, corner, softness, color.WithAlpha(color.a * _alpha));
}

void Brush::FillSector(const Box& box, float corner, Color color, float share) {
    _painter.FillSector(_toPixels, box, {corner, corner}, color.WithAlpha(color.a * _alpha), share);
}

void Brush::DrawBox(const Box& box, const BoxStyle& style, Color tint, bool isPressed) {
    const float corner = std::min({style.corner, box.Size().x / 2, box.Size().y / 2});
    const Vector2 lip{0, style.lip};
    if (style.lip > 0) FillBox({box.min - lip, box.max - lip}, corner, style.lipColor * tint);
    const Vector2 sunk = isPressed ? lip : Vector2();
    FillBox({box.min - sunk, box.max - sunk}, corner, style.color * tint, style.isOpenBelow);
}

// An icon's glyph fills the square of its size, from a sixth below the line.
void Brush::DrawIcon(const Box& box, IconStyle icon) {
    const float size = std::min(box.Size().x, box.Size().y);
    const std::vector<Glyph> glyphs = _look.fonts.Shape(Typeface::Icons, std::u32string(1, icon.icon));
    const Vector2 corner = box.Centre() - Vector2{size, size} * 0.5f;
    if (!glyphs.empty()) DrawGlyph(glyphs[0], size, corner + Vector2{0, size / 8}, icon.color);
}

void Brush::DrawRays(Vector2 centre, float radius, float degrees, Color color) {
    static const Mask rays = MakeRays();
    const float scale = radius * 2 / kRaysSize;
    const Transform place = _toPixels * Transform::Of(centre, degrees, {scale, scale});
    constexpr float half = kRaysSize / 2.0f;
    _painter.DrawMask(place, {-half, -half}, rays, color.WithAlpha(color.a * _alpha));
}

void Brush::DrawText(const TextBlock& text, Vector2 upperLeft, Color color, bool isPlain) {
    for (const TextBlock::Letter& letter : text.Letters()) {
        if (letter.code <= ' ') continue;
        const bool hasOwn = letter.color && !isPlain;
        DrawGlyph(letter.glyph, letter.size, upperLeft + letter.pen,
                  hasOwn ? letter.color->WithAlpha(letter.color->a * color.a) : color);
    }
}

void Brush::DrawGlyph(const Glyph& glyph, float size, Vector2 pen, Color color) {
    const float scale = _toPixels.right.Length();
    if (size * scale < 1) return;
    const GlyphPicture& picture = _look.fonts.Draw(glyph, static_cast<int>(std::lround(size * scale)));
    const Transform turn{_toPixels.right * (1 / scale), _toPixels.up * (-1 / scale),
                         _toPixels(pen + glyph.offset * size)};
    _painter.DrawMask(turn, {static_cast<float>(picture.left), -static_cast<float>(picture.top)}, picture.mask,
                      color.WithAlpha(color.a * _alpha));
}

} // namespace vettle
