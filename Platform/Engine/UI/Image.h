// A picture, a box or both: an icon on its tile, a panel, the fill of a bar.
#pragma once

#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Image : public View {
public:
    Watched<std::string> sprite;     // by name; none: only the box
    Watched<BoxStyle> box;           // none: only the picture
    Watched<Color> color;            // tints the box, or the picture when there is none
    Watched<float> fillAmount{1.0f}; // of the box, from the left
    Watched<bool> fillsClockwise;    // or like a clock, from the top
    Watched<float> iconShare{0.7f};  // of the box's smaller side
    Watched<MaterialPointer> material;
    Watched<bool> enabled{true};
    bool catchesTouches = true;

    void SetBox(std::string_view role); // of the look: "panel", "well", "tile"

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
