#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Slider.h"

namespace vettle {

// A whole number between two others, chosen by a handle or one by one.
class UIInputRange : public View {
public:
    Event<int> onValueChanged;

    void Setup(int min, int max); // begins with the smallest
    void SetValue(int value);     // the nearest that fits; refuses when `max` lies below `min`
    int Value() const { return _currentValue; }

private:
    void OnCreated() override;
    void Choose(int value); // the handle stays under the finger
    void ShowEnd(Label& label, int value) const;
    void PlaceHandle() { _handler->SetWithoutNotice(static_cast<float>(_currentValue)); }

    int _minValue = 0;
    int _maxValue = 0;
    int _currentValue = 0;
    Setting<float> _defaultFontSize{this, "defaultFontSize", 44.5f}; // of one digit
    Part<Button> _minusButton{this, "minusButton"};
    Part<Slider> _handler{this, "handler"};
    Part<Button> _plusButton{this, "plusButton"};
    Part<Label> _minValueText{this, "minValueText"};
    Part<Label> _maxValueText{this, "maxValueText"};
    Part<Label> _currenValueText{this, "currenValueText"};
};

} // namespace vettle
