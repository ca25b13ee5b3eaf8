// Darkens all that lies behind it, but for one clear place with a soft edge.
#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

class Darkness : public View {
public:
    Darkness();

    Watched<Color> color;           // "night" unless told otherwise; its alpha is the strength
    Watched<Box> clear;             // in the node's own units; an empty box leaves everything dark
    Watched<float> corner{48.0f};   // more than half the place makes it round
    Watched<float> softness{60.0f}; // of its edge, outwards
    Watched<float> clearness{1.0f}; // of the clear place
    bool catchesTouches = true;

    // Around another node, wherever that stands, with so much air.
    void Show(const Node& target, float air);

    void Draw(Brush& brush) override;
    bool CatchesTouches() const override { return catchesTouches; }

protected:
    bool Set(const LayoutProperty& property) override;
};

} // namespace vettle
