#include "Platform/Engine/UI/Toggle.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {

constexpr Vector2 kSwitchSize{132, 84};
constexpr Vector2 kTrackSize{116, 60};
constexpr float kTextSize = 30;
constexpr float kCaptionMargin = 16;

Toggle::Toggle() {
    SetBox("none");
    textSize = kTextSize;
}

void Toggle::SetOn(bool isOn) {
    if (_isOn == isOn) return;
    _isOn = isOn;
    changed.Raise(isOn);
}

void Toggle::OnPressed() {
    SetOn(!_isOn);
    Button::OnPressed();
}

// Draws a switch after the caption. A toggle with its own box, sprite or parts has no switch; only its tint shows the
// state.
void Toggle::Draw(Brush& brush) {
    if (HasOwnLook()) return Button::Draw(brush);
    const Box around = Rectangle();
    const Vector2 centre{text->empty() ? around.Centre().x : around.max.x - kSwitchSize.x / 2, around.Centre().y};
    const Box track{centre - kTrackSize * 0.5f, centre + kTrackSize * 0.5f};
    const Vector2 room{track.min.x - around.min.x - kCaptionMargin * 2, around.Size().y};
    const TextBlock& caption = _caption.Get(brush.GetLook(), text, {Typeface::Title, textSize, 0, {}}, room);
    brush.DrawText(caption, {around.min.x + kCaptionMargin, centre.y + caption.Size().y / 2},
                   brush.AdaptColor(box->ink) * Tint());
    brush.FillBox(track, kTrackSize.y / 2, brush.GetLook().GetColor(_isOn ? "good" : "edge") * Tint());
    const float radius = kTrackSize.y / 2 - 8;
    const Vector2 knob{_isOn ? track.max.x - kTrackSize.y / 2 : track.min.x + kTrackSize.y / 2, centre.y};
    brush.FillBox({knob - Vector2{radius, radius}, knob + Vector2{radius, radius}}, radius,
                  brush.GetLook().GetColor(_isOn ? "ink" : "dim") * Tint());
}

Vector2 Toggle::PreferredSize(float maxWidth) {
    if (HasOwnLook()) return Button::PreferredSize(maxWidth);
    return {kSwitchSize.x + (text->empty() ? 0 : Button::PreferredSize(maxWidth).x), kSwitchSize.y};
}

bool Toggle::Set(const LayoutProperty& property) {
    if (property.name != "on") return Button::Set(property);
    _isOn = property.value.IsTrue();
    return true;
}

} // namespace vettle
