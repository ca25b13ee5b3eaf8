#include "Platform/Engine/UI/Brush.h"

namespace vettle {

void Brush::FillBox(const Box& box, float corner, Color color, bool isOpenBelow) {
    const Color faded = color.WithAlpha(color.a * _alpha);
    if (color.a > 0) _shapes.AddBox(_toPixels, box, {corner, corner}, faded, faded, isOpenBelow);
}

void Brush::FillBox(const Box& box, Vector2 corner, Color top, Color bottom) {
    _shapes.AddBox(_toPixels, box, corner, top.WithAlpha(top.a * _alpha), bottom.WithAlpha(bottom.a * _alpha), false);
}

void Brush::DrawLine(Vector2 from, Vector2 to, float width, Color color) {
    const Vector2 way = to - from;
    const float half = width / 2;
    const Turn turn(*this, Transform::Of(from, way.Angle(), {1, 1}));
    FillBox({{-half, -half}, {way.Length() + half, half}}, half, color);
}

void Brush::FillAround(const Box& box, const Box& clear, float corner, float softness, Color color) {
    _shapes.Add(Around(_toPixels, box), &Painter::FillAround, _toPixels, box, clear, corner, softness,
                color.WithAlpha(color.a * _alpha));
}

void Brush::FillSector(const Box& box, float corner, Color color, float share) {
    _shapes.Add(Around(_toPixels, box), &Painter::FillSector, _toPixels, box, Vector2{corner, corner},
                color.WithAlpha(color.a * _alpha), share);
}

void Brush::DrawBox(const Box& box, const BoxStyle& style, Color tint) {
    const float corner = std::min({style.corner, box.Size().x / 2, box.Size().y / 2});
    const Vector2 lip{0, style.lip};
    const auto fitting = [&](Color color) { // a white box takes the colour of its tint
        if (!isOnCream || style.ground != Ground::Any) return color * tint;
        return color == Color() ? _look.BoxOnCream(tint) : _look.BoxOnCream(color) * tint;
    };
    if (style.shadow > 0) {
        const Vector2 around{style.shadow, style.shadow * 2};
        FillBox({box.min - lip - around, box.max}, corner + style.shadow, Color{0.02f, 0.02f, 0.05f, 0.38f * tint.a});
    }
    if (style.lip > 0) FillBox({box.min - lip, box.max - lip}, corner, fitting(style.lipColor));
    if (style.below)
        FillBox(box, {corner, corner}, fitting(style.color), fitting(*style.below));
    else
        FillBox(box, corner, fitting(style.color), style.isOpenBelow);
}

// An icon's glyph fills a square of its font size. The square's lower edge is an eighth below the baseline.
void Brush::DrawIcon(const Box& box, IconStyle icon) {
    const float size = std::min(box.Size().x, box.Size().y);
    const std::vector<Glyph> glyphs = _look.fonts.Shape(Typeface::Icons, std::u32string(1, icon.icon));
    const Vector2 corner = box.Centre() - Vector2{size, size} * 0.5f;
    if (!glyphs.empty()) DrawGlyph(glyphs[0], size, corner + Vector2{0, size / 8}, AdaptColor(icon.color));
}

void Brush::DrawRays(Vector2 from, const RayFan& fan, Color color) {
    const float half = std::tan(ToRadians(fan.angle / 2)) * fan.length;
    for (int i = 0; i < fan.count; ++i) {
        const float turn = fan.turn + 360.0f * static_cast<float>(i) / static_cast<float>(fan.count);
        const Transform place = _toPixels * Transform::Of(from, turn, {1, 1});
        _shapes.Add(Around(place, {{-half, 0}, {half, fan.length}}), &Painter::FillRay, place.origin,
                    place({-half, fan.length}), place({half, fan.length}), color.WithAlpha(color.a * _alpha), fan.end);
    }
}

void Brush::DrawGlow(const Box& box, Color color, float core) {
    _shapes.Add(Around(_toPixels, box), &Painter::FillGlow, _toPixels, box, core, color.WithAlpha(color.a * _alpha));
}

void Brush::DrawText(const TextBlock& text, Vector2 upperLeft, Color color, bool isPlain) {
    for (const TextBlock::Letter& letter : text.Letters()) {
        if (letter.code <= ' ') continue;
        const bool hasOwn = letter.color && !isPlain;
        DrawGlyph(letter.glyph, letter.size, upperLeft + letter.pen,
                  AdaptColor(hasOwn ? letter.color->WithAlpha(letter.color->a * color.a) : color));
    }
}

void Brush::DrawOutline(const TextBlock& text, Vector2 upperLeft, float width, Color color) {
    for (const TextBlock::Letter& letter : text.Letters())
        if (letter.code > ' ') DrawGlyph(letter.glyph, letter.size, upperLeft + letter.pen, AdaptColor(color), width);
}

void Brush::DrawGlyph(const Glyph& glyph, float size, Vector2 pen, Color color, float outline) {
    const float scale = _toPixels.right.Length();
    if (size * scale < 1) return;
    const int edge = outline > 0 ? std::max(1, static_cast<int>(std::lround(outline * scale))) : 0;
    // These are divisions, not products with 1 / scale, because only exact results keep an upright letter sharp.
    Transform turn{_toPixels.right / scale, _toPixels.up / -scale, _toPixels(pen + glyph.offset * size)};
    // On whole pixels, each letter of a text that slowly moves or grows would jump at another time.
    long quarters = 0;
    if (turn.right == Vector2{1, 0}) {
        quarters = std::lround(turn.origin.x * 4);
        turn.origin.x = static_cast<float>(quarters >> 2);
    }
    const GlyphPicture& picture =
        _look.fonts.Draw(glyph, static_cast<int>(std::lround(size * scale)), edge, static_cast<int>(quarters & 3));
    const Vector2 corner{static_cast<float>(picture.left), -static_cast<float>(picture.top)};
    const Vector2 end =
        corner + Vector2{static_cast<float>(picture.mask.width), static_cast<float>(picture.mask.height)};
    const Vector2 softEdge{1, 1}; // of a turned letter
    _shapes.Add(Around(turn, {corner - softEdge, end + softEdge}), &Painter::DrawMask, turn, corner,
                std::cref(picture.mask), color.WithAlpha(color.a * _alpha));
}

} // namespace vettle
