#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Slider.h"

namespace vettle {

// Lets the player choose a whole number from a range, with a slider or two buttons.
class UIInputRange : public View {
public:
    Event<int> onValueChanged;

    void Setup(int min, int max); // starts with `min`
    void SetValue(int value);     // limited to the range; throws if `max` is less than `min`
    int Value() const { return _currentValue; }

private:
    void OnCreated() override;
    void Choose(int value); // without moving the handle
    void ShowEnd(Label& label, int value) const;
    void PlaceHandle() { _handler->SetWithoutEvent(static_cast<float>(_currentValue)); }

    int _minValue = 0;
    int _maxValue = 0;
    int _currentValue = 0;
    Setting<float> _defaultFontSize{this, "defaultFontSize", 44.5f}; // for one digit
    Part<Button> _minusButton{this, "minusButton"};
    Part<Slider> _handler{this, "handler"};
    Part<Button> _plusButton{this, "plusButton"};
    Part<Label> _minValueText{this, "minValueText"};
    Part<Label> _maxValueText{this, "maxValueText"};
    Part<Label> _currenValueText{this, "currenValueText"};
};

} // namespace vettle
