#include "Platform/Engine/UI/Slider.h"

#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

constexpr Vector2 kSliderSize{420, 84};
constexpr float kTrackHeight = 20;
constexpr float kKnobRadius = 28;

Slider::Slider() {
    const auto follow = [this](const PointerEvent& event) {
        if (interactable && IsInteractable()) Follow(event.position);
    };
    Pointer().down.Add(follow);
    Pointer().dragged.Add(follow);
}

float Slider::Fit(float value) const {
    const float whole = wholeNumbers ? std::round(value) : value;
    return std::min(std::max(whole, minValue.Get()), std::max(minValue.Get(), maxValue.Get()));
}

void Slider::SetValue(float value) {
    const float fitting = Fit(value);
    if (_value == fitting) return;
    _value = fitting;
    changed.Raise(fitting);
}

void Slider::Follow(Vector2 point) {
    const Box around = Rectangle();
    const float length = around.Size().x - 2 * kKnobRadius;
    const float share =
        length > 0 ? (Screen::Current().ToLocal(*this, point).x - around.min.x - kKnobRadius) / length : 0;
    SetValue(minValue + std::clamp(share, 0.0f, 1.0f) * (maxValue - minValue));
}

void Slider::Draw(Brush& brush) {
    const Look& look = brush.GetLook();
    const Box around = Rectangle();
    const float middle = around.Centre().y;
    const float range = maxValue - minValue;
    const float knob = around.min.x + kKnobRadius +
                       (range > 0 ? (_value - minValue) / range : 0) * (around.Size().x - 2 * kKnobRadius);
    const auto track = [&](float to, std::string_view color) {
        brush.FillBox({{around.min.x + kKnobRadius / 2, middle - kTrackHeight / 2}, {to, middle + kTrackHeight / 2}},
                      kTrackHeight / 2, look.GetColor(color));
    };
    track(around.max.x - kKnobRadius / 2, "edge");
    track(knob, interactable ? "brass" : "dim");
    const Vector2 centre{knob, middle};
    const Vector2 radius{kKnobRadius, kKnobRadius};
    brush.FillBox({centre - radius - Vector2{0, 6}, centre + radius - Vector2{0, 6}}, kKnobRadius,
                  look.GetColor("edge"));
    brush.FillBox({centre - radius, centre + radius}, kKnobRadius, look.GetColor(interactable ? "ink" : "dim"));
}

Vector2 Slider::PreferredSize(float) { return kSliderSize; }

bool Slider::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "min")
        minValue = value.Number();
    else if (name == "max")
        maxValue = value.Number();
    else if (name == "value")
        _value = value.Number();
    else if (name == "wholeNumbers")
        wholeNumbers = value.IsTrue();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
