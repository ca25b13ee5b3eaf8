#include "Platform/Engine/Render/DisplayList.h"

#include "Platform/Engine/Core/ThreadPool.h"

namespace vettle {

DisplayList::DisplayList(const Surface& surface)
    : _surface(surface), _whole{{}, {static_cast<float>(surface.width), static_cast<float>(surface.height)}},
      _clip(_whole) {}

void DisplayList::SetClip(const Box& clip) {
    const auto toPixel = [](Vector2 point) { return Vector2{std::floor(point.x + 0.5f), std::floor(point.y + 0.5f)}; };
    _clip = Common({toPixel(clip.min), toPixel(clip.max)}, _whole);
}

void DisplayList::AddBox(const Transform& place, const Box& box, Vector2 corner, Color top, Color bottom,
                         bool isOpenBelow) {
    const Box area = Around(place, box);
    if (!Add(area, &Painter::FillGradient, place, box, corner, top, bottom, isOpenBelow)) return;
    if (_layer || !place.IsUpright() || top.a < 1 || bottom.a < 1) return;
    const Vector2 round{0, std::abs(corner.y * place.up.y)}; // the rows between the round corners have the full width
    _shapes.back().opaque = Common({area.min + round, area.max - round}, _clip);
}

void DisplayList::BeginLayer() {
    const auto begin = [](Painter& painter) {
        thread_local std::vector<Pixel> below; // is kept: to allocate it takes as long as to paint the layer
        painter.BeginLayer(below);
    };
    _layer = _shapes.size();
    _shapes.push_back({{}, {}, Checksum(&Painter::BeginLayer), begin});
}

void DisplayList::EndLayer(float alpha) {
    const std::span<Shape> layer = std::span(_shapes).subspan(*std::exchange(_layer, {}));
    Box area = layer.back().area;
    for (const Shape& shape : layer.subspan(1)) area = Join(area, shape.area);
    layer.front().area = area;
    _shapes.push_back({area, {}, Checksum(alpha), [=](Painter& painter) { painter.EndLayer(alpha); }});
}

static constexpr int kTileWidth = 128, kTileHeight = 32; // pixels

static bool Covers(const Box& box, const Box& other) { return Common(box, other) == other; }

Box DisplayList::TileAt(int column, int row) const {
    const Vector2 corner{static_cast<float>(column * kTileWidth), static_cast<float>(row * kTileHeight)};
    return Common({corner, corner + Vector2{kTileWidth, kTileHeight}}, _whole);
}

ShownTiles DisplayList::ComputeTiles(int columns, int rows) const {
    ShownTiles tiles(static_cast<std::size_t>(columns) * rows);
    std::vector<bool> isCovered(tiles.size());
    for (const Shape& shape : _shapes | std::views::reverse) {
        const Box& area = shape.area;
        for (int row = static_cast<int>(area.min.y) / kTileHeight; row * kTileHeight < area.max.y; ++row)
            for (int column = static_cast<int>(area.min.x) / kTileWidth; column * kTileWidth < area.max.x; ++column) {
                const std::size_t i = row * columns + column;
                if (isCovered[i]) continue;
                tiles[i] = Checksum(tiles[i], shape.checksum);
                isCovered[i] = Covers(shape.opaque, TileAt(column, row));
            }
    }
    return tiles;
}

Box DisplayList::Paint(ShownTiles& shown, ThreadPool& threads) const {
    const int columns = (_surface.width + kTileWidth - 1) / kTileWidth;
    const int rows = (_surface.height + kTileHeight - 1) / kTileHeight;
    const ShownTiles before = std::exchange(shown, ComputeTiles(columns, rows));
    std::vector<Box> changed; // tiles side by side are one box
    Box all;
    for (int i = 0; i < columns * rows; ++i) {
        if (before.size() == shown.size() && before[i] == shown[i]) continue;
        const Box tile = TileAt(i % columns, i / columns);
        all = changed.empty() ? tile : Join(all, tile);
        if (changed.empty() || changed.back().max != Vector2{tile.min.x, tile.max.y}) changed.push_back(tile);
        changed.back().max = tile.max;
    }
    threads.RunEach(static_cast<int>(changed.size()), [&](int part) { PaintPart(changed[part]); });
    return all;
}

void DisplayList::PaintPart(const Box& part) const {
    std::size_t lowest = _shapes.size();
    while (lowest > 0 && !Covers(_shapes[--lowest].opaque, part)) {
    }
    Painter painter(_surface, part);
    for (const Shape& shape : std::span(_shapes).subspan(lowest)) {
        if (Common(shape.area, part).IsEmpty()) continue;
        painter.SetClip(shape.clip);
        shape.draw(painter);
    }
}

} // namespace vettle
