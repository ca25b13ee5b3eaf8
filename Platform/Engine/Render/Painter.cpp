#include "Platform/Engine/Render/Painter.h"

#include "Platform/Engine/Render/Shapes.h"

namespace vettle {

static std::uint32_t ToByte(float part) {
    return static_cast<std::uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
}

Pixel ToPixel(Color color) { return 0xff000000 | ToByte(color.r) << 16 | ToByte(color.g) << 8 | ToByte(color.b); }

namespace {

// `strength` is from 0 to 256. One multiplication mixes red and blue: the unused byte between them takes the overflow.
Pixel Mix(Pixel under, Pixel over, std::uint32_t strength) {
    const std::uint32_t rest = 256 - strength;
    const std::uint32_t redAndBlue = ((under & 0xff00ff) * rest + (over & 0xff00ff) * strength) >> 8 & 0xff00ff;
    const std::uint32_t green = ((under & 0x00ff00) * rest + (over & 0x00ff00) * strength) >> 8 & 0x00ff00;
    return 0xff000000 | redAndBlue | green;
}

// SSE2 converts floats to `int` four at a time, but to unsigned numbers one by one.
std::uint32_t ToStrength(float cover) { return static_cast<int>(std::clamp(cover, 0.0f, 1.0f) * 256 + 0.5f); }

// Mixes each pixel with its own strength, eight pixels at a time. Opaque pixels stay opaque. `strengthAt` is fast if it
// has no branches, tables or calls.
template <class StrengthAt> void MixPixels(Pixel* row, int from, int to, Pixel color, const StrengthAt& strengthAt) {
    using Channels [[gnu::vector_size(32), gnu::aligned(4), gnu::may_alias]] = std::uint16_t; // two in each number
    std::array<Pixel, 8> colors;
    colors.fill(color);
    const Channels over = reinterpret_cast<const Channels&>(colors);
    for (; to - from >= 8; from += 8) {
        std::array<std::uint32_t, 8> strengths;
        for (int i = 0; i < 8; ++i) strengths[i] = strengthAt(from + i) * 0x10001; // for both numbers of the pixel
        const Channels strength = reinterpret_cast<const Channels&>(strengths), rest = 256 - strength;
        Channels& under = reinterpret_cast<Channels&>(row[from]);
        const Channels low = (under & 0xff) * rest + (over & 0xff) * strength;
        const Channels high = (under >> 8) * rest + (over >> 8) * strength;
        under = low >> 8 | (high & 0xff00);
    }
    for (; from < to; ++from) row[from] = Mix(row[from], color, strengthAt(from));
}

void FillPixels(Pixel* from, Pixel* to, Pixel color, std::uint32_t strength) {
    if (strength == 256)
        std::fill(from, to, color);
    else if (strength > 0)
        MixPixels(from, 0, static_cast<int>(to - from), color, [=](int) { return strength; });
}

// Like `MixPixels`, but pixels side by side share a strength while it changes by less than 1. This is faster for large,
// soft shapes. `slope` is the largest difference between two neighbours. The groups depend only on the position, so a
// picture can be painted in parts. They differ between rows, so their ends form no visible lines.
template <class StrengthAt>
void MixSlope(Pixel* row, int y, int from, int to, Pixel color, float slope, const StrengthAt& strengthAt) {
    const int length = static_cast<int>(std::min(1 / slope, 32.0f)) / 8 * 8;
    if (length == 0) return MixPixels(row, from, to, color, strengthAt);
    const int shift = y * 11 % length;
    for (int end; from < to; from = end) {
        const int start = (from + shift) / length * length - shift;
        end = std::min(start + length, to);
        FillPixels(row + from, row + end, color, strengthAt(start + length / 2));
    }
}

float LimitCoordinate(float value) {
    return value > -1e6f ? std::min(value, 1e6f) : -1e6f;
} // converts NaN to a number, too
int FloorToInt(float value) { return static_cast<int>(std::floor(LimitCoordinate(value))); }
int CeilToInt(float value) { return static_cast<int>(std::ceil(LimitCoordinate(value))); }

constexpr int kLinesOfRow = 4;

// The cover of one row of pixels, measured on several lines within the row.
struct RowCover {
    std::array<Stretch, kLinesOfRow> lines;
    int count = 0;

    template <class Shape> RowCover(const Shape& shape, int y) {
        for (int i = 0; i < kLinesOfRow; ++i) {
            const float line = static_cast<float>(y) + (static_cast<float>(i) + 0.5f) / kLinesOfRow;
            if (line < shape.Top() || line >= shape.Bottom()) continue;
            if (const Stretch stretch = shape.At(line); stretch.left < stretch.right) lines[count++] = stretch;
        }
    }
    float Whole() const { return static_cast<float>(count) / kLinesOfRow; }
    // All pixels from `wholeFrom` to `wholeTo` have the cover `Whole()`.
    struct Columns {
        int from, wholeFrom, wholeTo, to;
    };
    Columns FindColumns(int left, int right) const {
        if (count == 0) return {left, left, left, left};
        const std::span all(lines.data(), count);
        const auto [minLeft, maxLeft] = std::ranges::minmax(all, {}, &Stretch::left);
        const auto [minRight, maxRight] = std::ranges::minmax(all, {}, &Stretch::right);
        const int from = std::clamp(FloorToInt(minLeft.left), left, right);
        const int to = std::clamp(CeilToInt(maxRight.right), left, right);
        const int wholeFrom = std::clamp(CeilToInt(maxLeft.left), from, to);
        return {from, wholeFrom, std::clamp(FloorToInt(minRight.right), wholeFrom, to), to};
    }
    float At(int x) const {
        float cover = 0;
        for (const Stretch& line : std::span(lines.data(), count))
            cover +=
                std::clamp(std::min(line.right, x + 1.0f) - std::max(line.left, static_cast<float>(x)), 0.0f, 1.0f);
        return cover / kLinesOfRow;
    }
};

} // namespace

Painter::Painter(Surface surface)
    : Painter(surface, {{}, {static_cast<float>(surface.width), static_cast<float>(surface.height)}}) {}

Painter::Painter(Surface surface, const Box& part)
    : _surface(surface),
      _part{FloorToInt(part.min.x), FloorToInt(part.min.y), FloorToInt(part.max.x), FloorToInt(part.max.y)} {
    SetClip(part);
}

void Painter::SetClip(const Box& clip) {
    _left = std::clamp(FloorToInt(clip.min.x + 0.5f), _part.left, _part.right);
    _top = std::max(_part.top, FloorToInt(clip.min.y + 0.5f));
    _right = std::clamp(FloorToInt(clip.max.x + 0.5f), _left, _part.right);
    _bottom = std::min(_part.bottom, FloorToInt(clip.max.y + 0.5f));
}

void Painter::BeginLayer(std::vector<Pixel>& below) {
    _isCopied.assign(_part.bottom - _part.top, false);
    below.resize(_isCopied.size() * (_part.right - _part.left));
    _below = &below;
}

// Within a layer, saves the row before its first change, so that untouched rows cost nothing.
Pixel* Painter::RowToPaint(int y) {
    Pixel* const row = _surface.Row(y);
    if (_below && !_isCopied[y - _part.top]) {
        std::copy(row + _part.left, row + _part.right, RowBelow(y));
        _isCopied[y - _part.top] = true;
    }
    return row;
}

void Painter::EndLayer(float alpha) {
    const std::uint32_t strength = ToStrength(alpha);
    for (int y = _part.top; y < _part.bottom; ++y) {
        if (!_isCopied[y - _part.top]) continue;
        Pixel* const row = _surface.Row(y) + _part.left;
        const Pixel* const below = RowBelow(y);
        const auto from = std::mismatch(row, row + _part.right - _part.left, below).first - row;
        auto to = _part.right - _part.left;
        while (to > from && row[to - 1] == below[to - 1]) --to;
        for (auto x = from; x < to; ++x) row[x] = Mix(below[x], row[x], strength);
    }
    _below = nullptr;
}

void Painter::FillBox(const Transform& place, const Box& box, Vector2 corner, Color color, bool isOpenBelow) {
    FillGradient(place, box, corner, color, color, isOpenBelow);
}

// True for a part of the background, such as a sky or a floor. Such parts adjoin each other. They are aligned to whole
// pixels: with smooth edges, the colour below would shine through between them.
static bool IsBackgroundPart(const Box& box, const Surface& surface) {
    constexpr float kMinHeight = 8;
    return box.min.x <= 0 && box.max.x >= static_cast<float>(surface.width) && box.Size().y >= kMinHeight;
}

void Painter::FillGradient(const Transform& place, const Box& box, Vector2 corner, Color top, Color bottom,
                           bool isOpenBelow) {
    if (!place.IsUpright()) return FillRows(RotatedBox(place, box, corner), top, bottom);
    const Vector2 from = place(box.min);
    const Vector2 to = place(box.max);
    Box placed{{std::min(from.x, to.x), std::min(from.y, to.y)}, {std::max(from.x, to.x), std::max(from.y, to.y)}};
    if (placed.max.x <= _left || placed.min.x >= _right) return; // long lists have many boxes beside the screen
    if (corner.y == 0 && IsBackgroundPart(placed, _surface)) {
        placed.min.y = std::round(placed.min.y);
        placed.max.y = std::round(placed.max.y);
    }
    FillRows(RoundedBox(placed, corner * Vector2{std::abs(place.right.x), std::abs(place.up.y)}, isOpenBelow), top,
             bottom);
}

void Painter::FillSector(const Transform& place, const Box& box, Vector2 corner, Color color, float share) {
    if (share >= 1) return FillBox(place, box, corner, color);
    if (share <= 0) return;
    const auto towards = [&](float degrees) { // direction of an angle, clockwise from the top
        const float angle = ToRadians(degrees);
        return place.right * std::sin(angle) + place.up * std::cos(angle);
    };
    Vector2 centre = place(box.Centre());
    centre.x = std::round(centre.x); // so that the two halves meet between two pixels
    const float degrees = share * 360;
    const RotatedBox whole(place, box, corner);
    const HalfPlane beforeHand{centre, towards(degrees - 90)};
    FillRows(Sector(whole, {centre, towards(90)}, degrees < 180 ? beforeHand : HalfPlane{centre, towards(90)}), color,
             color);
    if (degrees > 180) FillRows(Sector(whole, {centre, towards(270)}, beforeHand), color, color);
}

template <class Shape> void Painter::FillRows(const Shape& shape, Color top, Color bottom) {
    const float height = shape.Bottom() - shape.Top();
    for (int y = std::max(_top, FloorToInt(shape.Top())); y < std::min(_bottom, CeilToInt(shape.Bottom())); ++y) {
        const bool isPlain = top == bottom;
        FillRow(RowToPaint(y), RowCover(shape, y),
                isPlain ? top : top + (bottom - top) * ((static_cast<float>(y) + 0.5f - shape.Top()) / height));
    }
}

template <class Lines> void Painter::FillRow(Pixel* row, const Lines& cover, Color color) {
    const auto [from, wholeFrom, wholeTo, to] = cover.FindColumns(_left, _right);
    const Pixel pixel = ToPixel(color);
    for (int x = from; x < wholeFrom; ++x) row[x] = Mix(row[x], pixel, ToStrength(cover.At(x) * color.a));
    FillPixels(row + wholeFrom, row + wholeTo, pixel, ToStrength(cover.Whole() * color.a));
    for (int x = wholeTo; x < to; ++x) row[x] = Mix(row[x], pixel, ToStrength(cover.At(x) * color.a));
}

void Painter::FillRay(Vector2 from, Vector2 left, Vector2 right, Color color, float end) {
    const Triangle ray({from, left, right});
    if (end == 1) return FillRows(ray, color, color);
    const Vector2 way = (left + right) * 0.5f - from;
    // Loss of opacity per pixel.
    const Vector2 loss = way * (color.a * (1 - end) / std::max(way.x * way.x + way.y * way.y, 1.0f));
    const Pixel pixel = ToPixel(color);
    for (int y = std::max(_top, FloorToInt(ray.Top())); y < std::min(_bottom, CeilToInt(ray.Bottom())); ++y) {
        const RowCover cover(ray, y);
        const auto [first, wholeFrom, wholeTo, last] = cover.FindColumns(_left, _right);
        const float middle = static_cast<float>(y) + 0.5f;
        const auto opacityAt = [=](int x) {
            return color.a - (static_cast<float>(x) + 0.5f - from.x) * loss.x - (middle - from.y) * loss.y;
        };
        const auto edgeAt = [&](int x) { return ToStrength(opacityAt(x) * cover.At(x)); };
        Pixel* const row = RowToPaint(y);
        MixPixels(row, first, wholeFrom, pixel, edgeAt);
        MixSlope(row, y, wholeFrom, wholeTo, pixel, std::abs(loss.x) * 256,
                 [=, whole = cover.Whole()](int x) { return ToStrength(opacityAt(x) * whole); });
        MixPixels(row, wholeTo, last, pixel, edgeAt);
    }
}

void Painter::FillGlow(const Transform& place, const Box& box, float core, Color color) {
    const Vector2 centre = place(box.Centre());
    const Vector2 right = place.right * (box.Size().x / 2), up = place.up * (box.Size().y / 2);
    const float height = std::hypot(right.y, up.y);                         // from the centre to the highest point
    const float width = std::abs(right.x * up.y - right.y * up.x) / height; // from the centre to the edge beside it
    if (!(width > 0)) return;
    const float slant = (right.x * right.y + up.x * up.y) / height;
    const float step = 1 / width; // from one pixel to the next, in a circle with radius 1
    const float steepness = 1 / std::max(1 - core, 0.001f);
    const float slope = color.a * 256 * 1.5f * steepness * step; // the curve below rises by at most 1.5
    const Pixel pixel = ToPixel(color);
    for (int y = std::max(_top, FloorToInt(centre.y - height)); y < std::min(_bottom, CeilToInt(centre.y + height));
         ++y) {
        const float away = (static_cast<float>(y) + 0.5f - centre.y) / height;
        const float middle = centre.x + slant * away;
        const float half = width * std::sqrt(std::max(1 - away * away, 0.0f));
        const int first = std::max(_left, FloorToInt(middle - half)), last = std::min(_right, CeilToInt(middle + half));
        const auto strengthAt = [=](int x) {
            const float beside = (static_cast<float>(x) + 0.5f - middle) * step;
            // `std::sqrt` would be a call, because it sets `errno`.
            const float radius = __builtin_elementwise_sqrt(away * away + beside * beside);
            const float left = std::clamp((1 - radius) * steepness, 0.0f, 1.0f);
            return ToStrength(color.a * left * left * (3 - 2 * left));
        };
        MixSlope(RowToPaint(y), y, first, last, pixel, slope, strengthAt);
    }
}

void Painter::FillAround(const Transform& place, const Box& box, const Box& clear, float corner, float softness,
                         Color color) {
    const Box area = Around(place, box);
    const Box hole = Around(place, clear);
    const float scale = place.right.Length();
    const Vector2 half = hole.Size() * 0.5f;
    const float round = std::min({corner * scale, half.x, half.y});
    const float edge = half == Vector2() ? 0.0f : std::max(1.0f, softness * scale);
    const int left = std::clamp(FloorToInt(area.min.x + 0.5f), _left, _right);
    const int right = std::clamp(FloorToInt(area.max.x + 0.5f), left, _right);
    const Pixel pixel = ToPixel(color);

    for (int y = std::max(_top, FloorToInt(area.min.y + 0.5f)); y < std::min(_bottom, FloorToInt(area.max.y + 0.5f));
         ++y) {
        Pixel* const row = RowToPaint(y);
        const float above = std::abs(static_cast<float>(y) + 0.5f - hole.Centre().y) - (half.y - round);
        const float reach = round + edge; // radius of the corner including the soft edge
        if (above >= reach) {
            FillPixels(row + left, row + right, pixel, ToStrength(color.a));
            continue;
        }
        const float straight = half.x - round;
        const auto halfWidth = [&](float radius) {
            return above <= 0       ? straight + radius
                   : above < radius ? straight + std::sqrt(radius * radius - above * above)
                                    : 0.0f;
        };
        const auto column = [&](float way) {
            return std::clamp(FloorToInt(hole.Centre().x + way + 0.5f), left, right);
        };
        const float outer = halfWidth(reach), inner = halfWidth(round);
        const auto fade = [&](int from, int to) {
            for (int x = from; x < to; ++x) {
                const float beside = std::abs(static_cast<float>(x) + 0.5f - hole.Centre().x) - straight;
                const float away = std::hypot(std::max(beside, 0.0f), std::max(above, 0.0f)) - round;
                const float share = std::clamp(away / edge, 0.0f, 1.0f);
                row[x] = Mix(row[x], pixel, ToStrength(color.a * share * share * (3 - 2 * share)));
            }
        };
        FillPixels(row + left, row + column(-outer), pixel, ToStrength(color.a));
        fade(column(-outer), column(-inner));
        fade(column(inner), column(outer));
        FillPixels(row + column(outer), row + right, pixel, ToStrength(color.a));
    }
}

void Painter::DrawMask(const Transform& place, Vector2 corner, const Mask& mask, Color color) {
    const Vector2 at = place(corner);
    if (place.right == Vector2{1, 0} && place.up == Vector2{0, 1})
        DrawUprightMask(FloorToInt(at.x + 0.5f), FloorToInt(at.y + 0.5f), mask, color);
    else
        DrawTurnedMask({place.right, place.up, at}, mask, color);
}

void Painter::DrawUprightMask(int x, int y, const Mask& mask, Color color) {
    const Pixel pixel = ToPixel(color);
    const std::uint32_t strength = ToStrength(color.a);
    const int from = std::max(_left, x);
    const int to = std::min(_right, x + mask.width);
    for (int row = std::max(_top, y); row < std::min(_bottom, y + mask.height); ++row) {
        const std::uint8_t* cover = mask.cover.data() + static_cast<std::ptrdiff_t>(row - y) * mask.width - x;
        Pixel* pixels = RowToPaint(row);
        for (int i = from; i < to; ++i) pixels[i] = Mix(pixels[i], pixel, (cover[i] + (cover[i] >> 7)) * strength >> 8);
    }
}

void Painter::DrawTurnedMask(const Transform& place, const Mask& mask, Color color) {
    const auto at = [&](int x, int y) {
        const bool isInside = x >= 0 && y >= 0 && x < mask.width && y < mask.height;
        return isInside ? static_cast<float>(mask.cover[static_cast<std::size_t>(y) * mask.width + x]) : 0.0f;
    };
    const auto width = static_cast<float>(mask.width);
    const auto height = static_cast<float>(mask.height);
    const RotatedBox outline(place, {{-1, -1}, {width + 1, height + 1}}, {});
    const Transform back = place.Inverse();
    const Pixel pixel = ToPixel(color);
    const std::uint32_t strength = ToStrength(color.a);
    for (int y = std::max(_top, FloorToInt(outline.Top())); y < std::min(_bottom, CeilToInt(outline.Bottom())); ++y) {
        const Stretch stretch = outline.At(std::clamp(static_cast<float>(y) + 0.5f, outline.Top(), outline.Bottom()));
        Pixel* pixels = RowToPaint(y);
        for (int x = std::max(_left, FloorToInt(stretch.left)); x < std::min(_right, CeilToInt(stretch.right)); ++x) {
            const Vector2 point =
                back({static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f}) - Vector2{0.5f, 0.5f};
            // Like `FloorToInt`, but faster. Numbers below -4 are rounded up, but the mask is empty there anyway.
            const int column = static_cast<int>(LimitCoordinate(point.x) + 4) - 4;
            const int line = static_cast<int>(LimitCoordinate(point.y) + 4) - 4;
            if (column >= 0 && line >= 0 && column + 1 < mask.width && line + 1 < mask.height) {
                // Most pixels lie inside or outside a letter, not at its edge.
                const std::uint8_t* const upper =
                    mask.cover.data() + static_cast<std::ptrdiff_t>(line) * mask.width + column;
                const std::uint8_t* const lower = upper + mask.width;
                if ((upper[0] | upper[1] | lower[0] | lower[1]) == 0) continue;
                if ((upper[0] & upper[1] & lower[0] & lower[1]) == 255) {
                    pixels[x] = Mix(pixels[x], pixel, strength);
                    continue;
                }
            }
            const float right = point.x - static_cast<float>(column);
            const float down = point.y - static_cast<float>(line);
            const float cover = (at(column, line) * (1 - right) + at(column + 1, line) * right) * (1 - down) +
                                (at(column, line + 1) * (1 - right) + at(column + 1, line + 1) * right) * down;
            pixels[x] = Mix(pixels[x], pixel, ToStrength(cover / 255 * color.a));
        }
    }
}

} // namespace vettle
