// A sprite, a box or both, such as an icon on a tile, a panel or the fill of a bar.
#pragma once

#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Image : public View {
public:
    Watched<std::string> sprite;     // empty: only the box
    Watched<BoxStyle> box;           // transparent: only the sprite
    Watched<Color> color;            // tints the box, or the sprite if there is no box
    Watched<float> fillAmount{1.0f}; // visible share of the box, from the left
    Watched<bool> fillsClockwise;    // fills like a clock from the top instead
    Watched<float> iconShare{0.7f};  // size of the sprite relative to the smaller side of the box
    Watched<MaterialPointer> material;
    Watched<bool> enabled{true};
    bool catchesTouches = true;

    void SetBox(std::string_view role); // a role in the look, such as "panel", "well" or "tile"

    void Draw(Brush& brush) override;
    bool CatchesTouches() const override { return enabled && catchesTouches; }
    bool IsCream(bool isAround) const override {
        return box->ground == Ground::Any ? View::IsCream(isAround) : box->ground == Ground::Cream;
    }
    Vector2 PreferredSize(float maxWidth) override;

protected:
    bool Set(const LayoutProperty& property) override;
};

} // namespace vettle
