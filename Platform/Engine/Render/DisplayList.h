// Collects the shapes of a picture. Then paints them, either everywhere or only where the picture has changed.
#pragma once

#include "Platform/Engine/Render/Painter.h"

namespace vettle {

class ThreadPool;

// What a surface shows: a checksum for each tile. Clear it when the surface may have lost its picture.
using ShownTiles = std::vector<std::uint64_t>;

class DisplayList {
public:
    explicit DisplayList(const Surface& surface);

    // Limits all following shapes to this box.
    void SetClip(const Box& clip);
    // Adds a call of one of the painter's functions, which must draw only inside `area`. Pass a mask with `std::cref`.
    // It is recognised by its address, so it must not change, and it must exist until the next picture is painted.
    // Returns false if the shape is outside the clip.
    template <class... Parameters, class... Values>
    bool Add(const Box& area, void (Painter::*draw)(Parameters...), const Values&... values) {
        const Box visible = Common(area, _clip);
        if (visible.IsEmpty()) return false;
        _shapes.push_back(
            {visible, _clip, Checksum(_clip, draw, values...), [=](Painter& painter) { (painter.*draw)(values...); }});
        return true;
    }
    void AddBox(const Transform& place, const Box& box, Vector2 corner, Color top, Color bottom, bool isOpenBelow);
    // The shapes between these two calls form one layer, which is drawn with the opacity `alpha`.
    void BeginLayer();
    void EndLayer(float alpha);

    void Paint() const { PaintPart(_whole); }
    // Paints only the tiles that differ from `shown`, on several threads. The first shape must be an opaque box around
    // the whole surface. Returns the box around all changes; it is empty if there are none.
    Box Paint(ShownTiles& shown, ThreadPool& threads) const;

private:
    struct Shape {
        Box area;
        Box clip;
        std::uint64_t checksum;
        std::function<void(Painter&)> draw;
        Box opaque = {}; // the part of the area in which nothing below the shape is visible
    };

    template <class... Values> static std::uint64_t Checksum(const Values&... values) {
        static_assert((std::is_trivially_copyable_v<Values> && ...), "the bytes must identify the value");
        std::uint64_t sum = 0;
        const auto add = [&](std::string_view bytes) {
            sum = sum * 0x9e3779b97f4a7c15 + std::hash<std::string_view>()(bytes);
        };
        (add({reinterpret_cast<const char*>(&values), sizeof values}), ...);
        return sum;
    }
    Box TileAt(int column, int row) const;
    ShownTiles ComputeTiles(int columns, int rows) const; // from the shapes that are visible in each tile
    void PaintPart(const Box& part) const;

    const Surface _surface;
    const Box _whole; // the area of the surface
    Box _clip;
    std::vector<Shape> _shapes;
    std::optional<std::size_t> _layer; // index of the first shape of the current layer
};

} // namespace vettle
