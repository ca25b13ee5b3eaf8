// Draws rounded boxes and masks with smooth edges, row by row, straight into a surface.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/Render/Picture.h"
#include "Platform/Engine/Scene/Transform.h"

namespace vettle {

struct Mask { // how much of each pixel a glyph covers
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> cover;
};

// All places are in pixels from the upper left corner, once `place` has been applied to them.
class Painter {
public:
    explicit Painter(Surface surface);

    // Draws only inside this box from now on.
    void SetClip(const Box& clip);
    // The corner is the radius of its rounding along x and y; more than half the box makes an ellipse.
    void FillBox(const Transform& place, const Box& box, Vector2 corner, Color color, bool isOpenBelow = false);
    void FillBox(const Transform& place, const Box& box, Vector2 corner, Color top, Color bottom,
                 bool isOpenBelow = false);
    // The whole box but for a clear place in it, with round corners and an edge that fades out over `softness`.
    void FillAround(const Transform& place, const Box& box, const Box& clear, float corner, float softness,
                    Color color);
    // Only the part that a hand has swept over, which turns clockwise from the top: 0 nothing, 1 the whole box.
    void FillSector(const Transform& place, const Box& box, Vector2 corner, Color color, float share);
    // Wider and wider from a point; `end` is what is left of the colour's strength at the far edge.
    void FillRay(Vector2 from, Vector2 left, Vector2 right, Color color, float end);
    // An ellipse that is softer and softer towards its edge, and even within `core` of its radius.
    void FillGlow(const Transform& place, const Box& box, float core, Color color);
    // The mask's upper left corner stands at `corner`, one unit for each of its pixels.
    void DrawMask(const Transform& place, Vector2 corner, const Mask& mask, Color color);

    // What is drawn between these two calls is one picture, and as transparent as `alpha` says.
    void BeginWhole(std::vector<Pixel>& below); // room for what lies there now
    void EndWhole(float alpha);

private:
    template <class Shape> void FillRows(const Shape& shape, Color top, Color bottom);
    template <class Lines> void FillRow(Pixel* row, const Lines& lines, Color color);
    void DrawUprightMask(int x, int y, const Mask& mask, Color color);
    void DrawTurnedMask(const Transform& place, const Mask& mask, Color color);

    Pixel* RowToPaint(int y);

    Surface _surface;
    std::vector<Pixel>* _below = nullptr; // within a whole
    std::vector<bool> _isKept;            // by row
    int _left = 0;
    int _top = 0;
    int _right;
    int _bottom;
};

} // namespace vettle
