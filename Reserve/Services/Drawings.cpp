#include "Reserve/Services/Drawings.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Line.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {
namespace {

constexpr Vector2 kNoSize; // a text without a size is as wide as its letters

template <class Drawing> Drawing& DrawInWorld(Node* parent, std::string name, Vector3 place, int sortingOrder) {
    auto& drawing = Build<Drawing>(parent ? *parent : Stage::Current().scenes.Active(), std::move(name));
    drawing.SetLocalPosition(place);
    SetSorting(drawing, SortingLayer::Effects, sortingOrder);
    return drawing;
}

void Write(Label& label, std::string text, float fontSize, Vector2 align) {
    label.SetSize(kNoSize);
    label.text = std::move(text);
    label.font = GetDefaultFont();
    label.size = fontSize;
    label.align = align;
}

Vector3 Cross(Vector3 a, Vector3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
Vector3 Normalize(Vector3 way) { return way.Length() > 0 ? way * (1 / way.Length()) : way; }

} // namespace

Image& CreateWorldSprite(std::string name, WorldSprite look) {
    auto& image = DrawInWorld<Image>(look.parent, std::move(name), look.localPosition, look.sortingOrder);
    image.SetSize({1, 1});
    image.scale = look.localScale;
    image.sprite = std::move(look.sprite);
    image.color = look.color;
    return image;
}

Label& CreateWorldText(WorldText look) {
    auto& label = DrawInWorld<Label>(look.parent, "World_Text", look.localPosition, look.sortingOrder);
    Write(label, std::move(look.text), look.fontSize, look.align);
    label.color = look.color;
    return label;
}

void DrawEllipse(Vector3 pos, Vector3 forward, Vector3 up, float radiusX, float radiusY, int segments, Color color,
                 Duration duration) {
    constexpr float kWidth = 2; // in pixels
    const Vector3 x = Normalize(Cross(up, forward));
    const Vector3 y = Normalize(Cross(forward, x));
    std::vector<Vector2> points;
    for (int i = 0; i <= segments; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(segments);
        points.push_back(x * (std::cos(angle) * radiusX) + y * (std::sin(angle) * radiusY));
    }
    auto& line = DrawInWorld<Line>(nullptr, "Ellipse", pos, 5000);
    line.points = std::move(points);
    line.width = kWidth / Screen::Current().ToPixels(line).right.Length();
    line.color = color;
    line.DestroyAfter(duration);
}

Node* GetCanvasTransform() {
    const Canvas* const canvas = Stage::Current().FindFirst<Canvas>();
    return canvas ? &canvas->Owner() : nullptr;
}

Image& DrawSprite(Node& parent, Vector2 pos, Vector2 size, DrawnSprite look) {
    auto& image = Build<Image>(parent, look.name.empty() ? "Sprite" : std::move(look.name));
    image.anchoredPosition = Vector3(pos);
    image.SetSize(size);
    BoxStyle plain;
    plain.color = Color();
    if (look.sprite.empty()) image.box = plain;
    image.sprite = std::move(look.sprite);
    image.color = look.color;
    return image;
}

Label& DrawTextUI(std::string text, Node* parent, Vector2 anchoredPosition, float fontSize, Typeface font) {
    if (!parent) parent = GetCanvasTransform();
    if (!parent) throw std::logic_error("there is no canvas for a text");
    auto& label = Build<Label>(*parent, "Text");
    label.anchoredPosition = Vector3(anchoredPosition);
    Write(label, std::move(text), fontSize, {0, 0.5f});
    label.font = font;
    return label;
}

} // namespace vettle
