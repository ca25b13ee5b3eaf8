// Lets the player select a value between `minValue` and `maxValue`.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Slider : public View {
public:
    Slider();

    Event<float> changed;
    Watched<float> minValue;
    Watched<float> maxValue{1.0f};
    Watched<bool> interactable{true};
    bool wholeNumbers = false;

    float Value() const { return _value; }
    void SetValue(float value); // raises `changed` if the value is new
    void SetWithoutEvent(float value) { _value = Fit(value); }

    void Draw(Brush& brush) override;
    bool CatchesTouches() const override { return true; }
    Vector2 PreferredSize(float maxWidth) override;

protected:
    bool Set(const LayoutProperty& property) override;

private:
    float Fit(float value) const;
    void Follow(Vector2 point);

    Watched<float> _value;
};

} // namespace vettle
