// Draws shapes and masks with smooth edges into a surface, row by row.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/Render/Picture.h"
#include "Platform/Engine/Scene/Transform.h"

namespace vettle {

Pixel ToPixel(Color color); // always opaque

struct Mask { // opacity of each pixel, such as those of a glyph
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> cover;
};

// `place` converts all positions to pixels from the upper left corner. Several threads paint parts of the same picture,
// so no function may throw.
class Painter {
public:
    explicit Painter(Surface surface);
    // Changes only the pixels inside `part`.
    Painter(Surface surface, const Box& part);

    // Limits all following calls to this box.
    void SetClip(const Box& clip);
    // `corner` contains the horizontal and vertical radius of the corners. Radii of at least half the box give an
    // ellipse.
    void FillBox(const Transform& place, const Box& box, Vector2 corner, Color color, bool isOpenBelow = false);
    void FillGradient(const Transform& place, const Box& box, Vector2 corner, Color top, Color bottom,
                      bool isOpenBelow = false);
    // Fills the box except for the area `clear`, which has round corners and an edge that fades over `softness`.
    void FillAround(const Transform& place, const Box& box, const Box& clear, float corner, float softness,
                    Color color);
    // Fills the part that a clock hand sweeps from 12 o'clock: 0 is nothing, 1 the whole box.
    void FillSector(const Transform& place, const Box& box, Vector2 corner, Color color, float share);
    // Fills a ray that widens from a point. `end` is the share of the opacity that remains at the far edge.
    void FillRay(Vector2 from, Vector2 left, Vector2 right, Color color, float end);
    // Fills an ellipse that fades towards its edge. `core` is the share of the radius without fading.
    void FillGlow(const Transform& place, const Box& box, float core, Color color);
    // Draws the mask's upper left corner at `corner`. One unit is one pixel of the mask.
    void DrawMask(const Transform& place, Vector2 corner, const Mask& mask, Color color);

    // The shapes between these two calls form one layer, which is drawn with the opacity `alpha`.
    void BeginLayer(std::vector<Pixel>& below); // `below` is a buffer for the covered pixels
    void EndLayer(float alpha);

private:
    template <class Shape> void FillRows(const Shape& shape, Color top, Color bottom);
    template <class Lines> void FillRow(Pixel* row, const Lines& lines, Color color);
    void DrawUprightMask(int x, int y, const Mask& mask, Color color);
    void DrawTurnedMask(const Transform& place, const Mask& mask, Color color);

    Pixel* RowToPaint(int y);
    Pixel* RowBelow(int y) { return _below->data() + std::ptrdiff_t{y - _part.top} * (_part.right - _part.left); }

    struct Edges {
        int left, top, right, bottom;
    };

    Surface _surface;
    const Edges _part;
    std::vector<Pixel>* _below = nullptr; // null outside a layer
    std::vector<bool> _isCopied;          // by row of the part: whether `_below` has a copy of it
    int _left, _top, _right, _bottom;
};

} // namespace vettle
