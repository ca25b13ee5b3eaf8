// Draws a node in the node's own coordinates. Applies the opacity of its groups.
#pragma once

#include "Platform/Engine/Render/DisplayList.h"
#include "Platform/Engine/Render/TextBlock.h"

namespace vettle {

// Rays that start at one point and widen.
struct RayFan {
    int count = 1;    // distributed evenly around the point
    float angle = 10; // degrees between the two edges of a ray
    float length = 1000;
    float turn = 0; // direction of the first ray: degrees counterclockwise from the top
    float end = 1;  // share of the opacity that remains at the far end
};

class Brush {
public:
    Brush(DisplayList& shapes, Look& look, const Transform& toPixels, float alpha, bool isOnCream = false)
        : isOnCream(isOnCream), _shapes(shapes), _look(look), _toPixels(toPixels), _alpha(alpha) {}

    // If true, styled boxes, icons and letters use colours that are readable on cream.
    bool isOnCream;
    Color AdaptColor(Color color) const { return isOnCream ? _look.InkOnCream(color) : color; }

    void FillBox(const Box& box, float corner, Color color, bool isOpenBelow = false);
    void FillBox(const Box& box, Vector2 corner, Color top, Color bottom);
    void DrawLine(Vector2 from, Vector2 to, float width, Color color); // with round ends
    void FillAround(const Box& box, const Box& clear, float corner, float softness, Color color);
    void FillSector(const Box& box, float corner, Color color, float share); // clockwise from the top
    // Includes the box's lower edge.
    void DrawBox(const Box& box, const BoxStyle& style, Color tint = {});
    void DrawIcon(const Box& box, IconStyle icon); // centred, in the largest size that fits
    void DrawRays(Vector2 from, const RayFan& fan, Color color);
    // An ellipse; `core` is the share of its radius without fading.
    void DrawGlow(const Box& box, Color color, float core = 0);
    // Letters with their own colour keep it, unless `isPlain`.
    void DrawText(const TextBlock& text, Vector2 upperLeft, Color color, bool isPlain = false);
    // Draws only the outlines of the letters. Call this before `DrawText`.
    void DrawOutline(const TextBlock& text, Vector2 upperLeft, float width, Color color);

    Look& GetLook() const { return _look; }

    // Applies `place` to everything that is drawn while this object exists.
    class Turn {
    public:
        Turn(Brush& brush, const Transform& place) : _brush(brush), _before(brush._toPixels) {
            brush._toPixels = _before * place;
        }
        ~Turn() { _brush._toPixels = _before; }
        Turn(const Turn&) = delete;

    private:
        Brush& _brush;
        const Transform _before;
    };

private:
    void DrawGlyph(const Glyph& glyph, float size, Vector2 pen, Color color, float outline = 0);

    DisplayList& _shapes;
    Look& _look;
    Transform _toPixels;
    float _alpha;
};

} // namespace vettle
