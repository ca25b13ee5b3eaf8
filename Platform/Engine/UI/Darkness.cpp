#include "Platform/Engine/UI/Darkness.h"

#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

constexpr float kDefaultStrength = 0.7f;

Darkness::Darkness() {
    Stretch();
    color = Stage::Current().look.GetColor("night").WithAlpha(kDefaultStrength);
}

void Darkness::Show(const Node& target, float margin) {
    const Screen& screen = Screen::Current();
    const Box place = Around(screen.ToPixels(*this).Inverse() * screen.ToPixels(target), target.Rectangle());
    clear = Box{place.min - Vector2{margin, margin}, place.max + Vector2{margin, margin}};
}

void Darkness::Draw(Brush& brush) {
    brush.FillAround(Rectangle(), clear, corner, softness, color);
    const Color left = color->WithAlpha(color->a * (1 - clearness));
    if (left.a > 0) brush.FillBox(clear, {corner, corner}, left, left);
}

bool Darkness::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "color")
        color = value.ToColor();
    else if (name == "strength")
        color = color->WithAlpha(value.Number());
    else if (name == "clear")
        clear = Box{{value.Number(0), value.Number(1)}, {value.Number(2), value.Number(3)}};
    else if (name == "corner")
        corner = value.Number();
    else if (name == "softness")
        softness = value.Number();
    else if (name == "catchesTouches")
        catchesTouches = value.IsTrue();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
