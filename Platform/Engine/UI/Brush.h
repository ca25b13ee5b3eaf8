// Draws a node's own look, in its units, with the colours and the alpha that its groups leave.
#pragma once

#include "Platform/Engine/Render/TextBlock.h"

namespace vettle {

// Rays that widen, from one point.
struct RayFan {
    int count = 1;    // evenly all around
    float angle = 10; // between the edges of each
    float length = 1000;
    float turn = 0; // of the first, to the left of straight up
    float end = 1;  // what is left of its strength at its end
};

class Brush {
public:
    Brush(Painter& painter, Look& look, const Transform& toPixels, float alpha, bool isOnCream = false)
        : isOnCream(isOnCream), _painter(painter), _look(look), _toPixels(toPixels), _alpha(alpha) {}

    // Then boxes with a style, icons and letters have the colours that can be read there.
    bool isOnCream;
    Color Fitting(Color color) const { return isOnCream ? _look.InkOnCream(color) : color; }

    void FillBox(const Box& box, float corner, Color color, bool isOpenBelow = false);
    void FillBox(const Box& box, Vector2 corner, Color top, Color bottom);
    void FillAround(const Box& box, const Box& clear, float corner, float softness, Color color);
    void FillSector(const Box& box, float corner, Color color, float share); // clockwise from the top
    void DrawBox(const Box& box, const BoxStyle& style, Color tint = {}, bool isPressed = false); // with its lip
    void DrawIcon(const Box& box, IconStyle icon); // in the middle, as large as fits
    void DrawRays(Vector2 from, const RayFan& fan, Color color);
    void DrawGlow(const Box& box, Color color, float core = 0); // an ellipse, even within that share of its radius
    // Letters with a colour of their own keep it, unless all shall have the same.
    void DrawText(const TextBlock& text, Vector2 upperLeft, Color color, bool isPlain = false);
    void DrawOutline(const TextBlock& text, Vector2 upperLeft, float width, Color color); // behind its letters

    Look& GetLook() const { return _look; }

    // While it lives, everything is drawn in a place of its own.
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

    Painter& _painter;
    Look& _look;
    Transform _toPixels;
    float _alpha;
};

} // namespace vettle
