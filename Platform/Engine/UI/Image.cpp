#include "Platform/Engine/UI/Image.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"

namespace vettle {

constexpr Vector2 kNativeSize{96, 96};

void Image::SetBox(std::string_view role) { box = Stage::Current().look.GetBox(role); }

void Image::Draw(Brush& brush) {
    if (!enabled || fillAmount <= 0) return;
    Box around = Rectangle();
    around.max.x = around.min.x + around.Size().x * std::min(1.0f, fillAmount.Get());
    const Color tint = *material ? (*material)->Apply(color) : color.Get();
    if (box->color.a > 0 && fillsClockwise)
        brush.FillSector(Rectangle(), std::min({box->corner, Size().x / 2, Size().y / 2}), box->color * tint,
                         fillAmount);
    else if (box->color.a > 0)
        brush.DrawBox(around, box, tint);
    if (sprite->empty()) return;
    IconStyle icon = brush.GetLook().GetPicture(sprite);
    if (box->color.a <= 0) icon.color = icon.color * tint;
    const Vector2 half = Rectangle().Size() * (box->color.a > 0 ? iconShare / 2 : 0.5f);
    const Vector2 centre = Rectangle().Centre();
    const float outline = *material ? (*material)->Get("_InnerOutlineFade", 0.0f) : 0;
    if (outline > 0) brush.DrawIcon({centre - half, centre + half}, {icon.icon, brush.GetLook().GetColor("ink")});
    const Vector2 inner = half * (1 - std::min(outline, 1.0f));
    brush.DrawIcon({centre - inner, centre + inner}, icon);
}

Vector2 Image::PreferredSize(float maxWidth) {
    const Vector2 content = View::PreferredSize(maxWidth);
    return content == Vector2() ? kNativeSize : content;
}

// Reads ["#7a6050", 24, 6, "#2f2622"]: colour, corner, lip and colour of the lip.
static BoxStyle ToBox(const LayoutValue& value) {
    BoxStyle style;
    style.color = value.ToColor();
    style.corner = value.Number();
    style.lip = value.Number(1);
    style.lipColor = Stage::Current().look.GetColor(value.texts.size() > 1 ? value.texts[1] : "lip");
    return style;
}

bool Image::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "box" && !value.numbers.empty())
        box = ToBox(value);
    else if (name == "sprite")
        sprite = value.Text();
    else if (name == "box")
        SetBox(value.Text());
    else if (name == "color")
        color = value.ToColor();
    else if (name == "fill")
        fillAmount = value.Number();
    else if (name == "fillsClockwise")
        fillsClockwise = value.IsTrue();
    else if (name == "iconShare")
        iconShare = value.Number();
    else if (name == "catchesTouches")
        catchesTouches = value.IsTrue();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
