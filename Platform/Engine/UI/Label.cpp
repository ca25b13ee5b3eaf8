#include "Platform/Engine/UI/Label.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

constexpr float kSmallestShare = 0.5f; // of its size, for a text that is too long

Label::Label() { SetStyle("label"); }

void Label::SetStyle(std::string_view role) {
    const TextStyle& style = Stage::Current().look.GetText(role);
    font = style.font;
    size = style.size;
    color = style.color;
    shadow = style.shadow;
}

Vector2 Label::Measure(std::optional<float> maxWidth) {
    const std::optional<float> width = wraps ? maxWidth : std::nullopt;
    return _measured.Get(Stage::Current().look, text, {font, size, align->x, width}).Size();
}

Vector2 Label::PreferredSize(float maxWidth) { return Measure(maxWidth); }

const TextBlock& Label::GetBlock() {
    const float room = Size().x;
    TextShape shape{font, size, align->x, {}};
    if (wraps) shape.width = room;
    const float width = wraps ? 0 : Measure(std::nullopt).x;
    if (room > 0 && width > room) shape.size *= std::max(kSmallestShare, room / width);
    return _drawn.Get(Stage::Current().look, text, shape);
}

Vector2 Label::UpperLeft(const TextBlock& block) const {
    const Box around = Rectangle();
    const float left = wraps ? 0 : (around.Size().x - block.Size().x) * align->x;
    return {around.min.x + left, around.max.y - (around.Size().y - block.Size().y) * (1 - align->y)};
}

void Label::Draw(Brush& brush) {
    if (!enabled || text->empty()) return;
    const TextBlock& block = GetBlock();
    const Vector2 corner = UpperLeft(block);
    if (shadow > 0) brush.DrawText(block, corner - Vector2{0, shadow}, underlayColor, true);
    for (const Vector2 side : {Vector2{-1, -1}, Vector2{-1, 1}, Vector2{1, -1}, Vector2{1, 1}})
        if (outlineWidth > 0) brush.DrawText(block, corner + side * outlineWidth, outlineColor, true);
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
    else if (name == "wraps")
        wraps = value.IsTrue();
    else if (name == "align")
        align = value.Pair();
    else if (name == "shadow")
        shadow = value.Number();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
