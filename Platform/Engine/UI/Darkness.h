// Darkens everything behind it except for one clear area with a soft edge.
#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

class Darkness : public View {
public:
    Darkness();

    Watched<Color> color;           // default: "night"; the alpha is the strength of the darkness
    Watched<Box> clear;             // the area, in the node's own units; an empty box darkens everything
    Watched<float> corner{48.0f};   // more than half of the area makes it round
    Watched<float> softness{60.0f}; // width of the edge, outside the area
    Watched<float> clearness{1.0f}; // 1: the area is fully clear; 0: as dark as the rest
    bool catchesTouches = true;

    // Places the clear area around `target`, with `margin` units around it.
    void Show(const Node& target, float margin);

    void Draw(Brush& brush) override;
    bool CatchesTouches() const override { return catchesTouches; }

protected:
    bool Set(const LayoutProperty& property) override;
};

} // namespace vettle
