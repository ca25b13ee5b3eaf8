// Draws a node's own look, in its units, with the colours and the alpha that its groups leave.
#pragma once

#include "Platform/Engine/Render/TextBlock.h"

namespace vettle {

class Brush {
public:
    Brush(Painter& painter, Look& look, const Transform& toPixels, float alpha)
        : _painter(painter), _look(look), _toPixels(toPixels), _alpha(alpha) {}

    void FillBox(const Box& box, float corner, Color color, bool isOpenBelow = false);
    void FillBox(const Box& box, Vector2 corner, Color top, Color bottom);
    void FillAround(const Box& box, const Box& clear, float corner, float softness, Color color);
    void FillSector(const Box& box, float corner, Color color, float share); // clockwise from the top
    void DrawBox(const Box& box, const BoxStyle& style, Color tint = {}, bool isPressed = false); // with its lip
    void DrawIcon(const Box& box, IconStyle icon);                           // in the middle, as large as fits
    void DrawRays(Vector2 centre, float radius, float degrees, Color color); // a fan all around, with soft edges
    // Letters with a colour of their own keep it, unless all shall have the same.
    void DrawText(const TextBlock& text, Vector2 upperLeft, Color color, bool isPlain = false);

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
    void DrawGlyph(const Glyph& glyph, float size, Vector2 pen, Color color);

    Painter& _painter;
    Look& _look;
    Transform _toPixels;
    float _alpha;
};

} // namespace vettle
