#include "Platform/Engine/UI/Button.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {
namespace {

constexpr float kTouchSize = 84;
constexpr float kButtonMargin = 32;
constexpr float kIconGap = 14; // between icon and caption

} // namespace

Button::Button() {
    SetBox("quiet");
    iconShare = 0.6f;
    textSize = Stage::Current().look.GetText("button").size;
    Pointer().down.Add([this](const PointerEvent& event) { _acceptedPress = AcceptsPointer(event); });
    Pointer().click.Add([this](const PointerEvent& event) {
        if (AcceptsPointer(event)) OnPressed();
    });
}

bool Button::AcceptsPointer(const PointerEvent& event) const {
    return CanBePressed() && event.button == 0 && (!acceptsPress || acceptsPress());
}

void Button::SetDefaultCaption(std::string_view ending) {
    if (!_hasLayoutText && text->empty() && sprite->empty() && !HasParts()) text = Caption(name, ending);
}

bool Button::HasParts() const {
    return std::ranges::any_of(Children(), [](const Node* child) { return !child->ignoresLayout; });
}

Vector2 Button::MeasureCaption() {
    return _measured.Get(Stage::Current().look, text, {Typeface::Title, textSize, 0.5f, {}}).Size();
}

bool Button::IsDown() const { return _acceptedPress && CanBePressed() && Screen::Current().events->Held() == this; }

const Node* Button::FindSunkNode() const {
    if (!IsDown()) return nullptr;
    const bool isCover = anchorMin == Vector2{0, 0} && anchorMax == Vector2{1, 1};
    const Node* const card = isCover ? Parent() : this;
    const bool isWholeScreen = card->Size().y > Screen::referenceSize.y - 1; // it closes when the player taps anywhere
    return (box->lip > 0 || card->ChildCount() > 0) && !isWholeScreen ? card : nullptr;
}

Color Button::Tint() const {
    return color * (!CanBePressed() || !looksEnabled ? colors->disabled : IsDown() ? colors->pressed : colors->normal);
}

void Button::Draw(Brush& brush) {
    if (!enabled) return;
    BoxStyle style = box;
    if (IsDown()) style.lip = 0; // it has sunk into the ground
    brush.DrawBox(Rectangle(), style, Tint());
    DrawContent(brush, Rectangle());
}

// The icon is beside the caption of a wide button, and above the caption of a tile.
void Button::DrawContent(Brush& brush, const Box& box) {
    if (sprite->empty()) return DrawCaption(brush, box);
    IconStyle icon = brush.GetLook().GetPicture(sprite);
    icon.color = brush.AdaptColor(icon.color) * Tint();
    const Vector2 size = box.Size();
    const float side = std::min(size.x, size.y) * iconShare;
    Vector2 centre = box.Centre();
    Box rest = box;
    if (!text->empty() && size.x < size.y * 1.6f) {
        centre.y += size.y * 0.14f;
        rest.max.y = centre.y - side * 0.4f;
    } else if (!text->empty()) {
        const float caption = std::min(size.x - side - kButtonMargin * 2, MeasureCaption().x);
        const float sign = iconIsLast ? -1 : 1;
        const float middle = centre.x + sign * (side + kIconGap) / 2; // centre of the caption
        centre.x -= sign * (caption + kIconGap) / 2;
        rest.min.x = middle - caption / 2 - kButtonMargin;
        rest.max.x = middle + caption / 2 + kButtonMargin;
    }
    brush.DrawIcon({centre - Vector2{side, side} * 0.5f, centre + Vector2{side, side} * 0.5f}, icon);
    if (!text->empty()) DrawCaption(brush, rest);
}

void Button::DrawCaption(Brush& brush, const Box& box) {
    if (text->empty()) return;
    const Vector2 room = box.Size() - Vector2{kButtonMargin, 0};
    const TextBlock& block = _drawn.Get(brush.GetLook(), text, {Typeface::Title, textSize, 0.5f, {}}, room);
    brush.DrawText(block, box.Centre() + Vector2{-room.x, block.Size().y} * 0.5f,
                   brush.AdaptColor(this->box->ink) * Tint());
}

Vector2 Button::PreferredSize(float maxWidth) {
    if (HasParts()) return View::PreferredSize(maxWidth);
    if (text->empty()) return {kTouchSize, kTouchSize};
    const Vector2 caption = MeasureCaption();
    const float icon = sprite->empty() ? 0 : kTouchSize * iconShare + kIconGap;
    return {caption.x + icon + kButtonMargin * 2, std::max(kTouchSize, caption.y + kButtonMargin)};
}

bool Button::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "text") {
        text = value.Text();
        _hasLayoutText = true;
    } else if (name == "textSize")
        textSize = value.Number();
    else if (name == "interactable")
        interactable = value.IsTrue();
    else
        return Image::Set(property);
    return true;
}

} // namespace vettle
