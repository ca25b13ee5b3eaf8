#include "Platform/Engine/UI/Label.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

Label::Label() { SetStyle("label"); }

void Label::SetStyle(std::string_view role) {
    const TextStyle& style = Stage::Current().look.GetText(role);
    font = style.font;
    size = style.size;
    color = style.color;
    shadow = style.shadow;
}

Vector2 Label::PreferredSize(float maxWidth) {
    Look& look = Stage::Current().look;
    const TextShape shape{font, size, align->x, {}};
    const Vector2 whole = _singleLine.Get(look, text, shape).Size();
    return whole.x <= maxWidth ? whole : _wrapped.Get(look, text, {font, size, align->x, maxWidth}).Size();
}

const TextBlock& Label::GetBlock() {
    constexpr float kMinSize = 17; // minimum size in pixels, for small screens
    constexpr float kMaxScale = 1.3f;
    const float largest = std::clamp(kMinSize / (size * Screen::Current().CanvasScale()), 1.0f, kMaxScale);
    return _drawn.Get(Stage::Current().look, text, {font, size, align->x, {}}, Size(), largest);
}

Vector2 Label::UpperLeft(const TextBlock& block) const {
    const Box around = Rectangle();
    // If the label has a width, the block is equally wide.
    const float left = around.Size().x > 0 ? 0 : -block.Size().x * align->x;
    return {around.min.x + left, around.max.y - (around.Size().y - block.Size().y) * (1 - align->y)};
}

void Label::Draw(Brush& brush) {
    if (!enabled || text->empty()) return;
    const TextBlock& block = GetBlock();
    const Vector2 corner = UpperLeft(block);
    if (shadow > 0 && !brush.isOnCream) brush.DrawText(block, corner - Vector2{0, shadow}, underlayColor, true);
    if (outlineWidth > 0) brush.DrawOutline(block, corner, outlineWidth, outlineColor);
    brush.DrawText(block, corner, color);
}

std::optional<std::string> Label::FindLink(std::optional<Vector2> point) {
    const TextBlock& block = GetBlock();
    const Vector2 local = point ? Screen::Current().ToLocal(*this, *point) - UpperLeft(block) : Vector2();
    for (const TextBlock::Link& link : block.Links())
        if (!point || std::ranges::any_of(link.boxes, [&](const Box& box) { return box.Contains(local); }))
            return link.id;
    return std::nullopt;
}

bool Label::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "text")
        text = value.Text();
    else if (name == "style")
        SetStyle(value.Text());
    else if (name == "color")
        color = value.ToColor();
    else if (name == "textSize")
        size = value.Number();
    else if (name == "align")
        align = value.Pair();
    else if (name == "shadow")
        shadow = value.Number();
    else if (name == "outline")
        outlineWidth = value.Number();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
