#include "Reserve/UI/UIInputRange.h"

#include "Platform/Engine/UI/EventSystem.h"

namespace vettle {

void UIInputRange::OnCreated() {
    _minusButton->OnClick([this] { SetValue(_currentValue - 1); });
    _plusButton->OnClick([this] { SetValue(_currentValue + 1); });
    _handler->changed.Add([this](float value) { Choose(static_cast<int>(std::floor(value))); });
    _handler->Pointer().up.Add([this](const PointerEvent&) { PlaceHandle(); }); // moves it to the whole number
}

void UIInputRange::Setup(int min, int max) {
    _minValue = min;
    _maxValue = max;
    ShowEnd(*_minValueText, min);
    ShowEnd(*_maxValueText, max);
    _handler->minValue = static_cast<float>(min);
    _handler->maxValue = static_cast<float>(max);
    SetValue(min);
}

void UIInputRange::ShowEnd(Label& label, int value) const {
    label.text = std::to_string(value);
    const auto digits = static_cast<float>(std::to_string(std::abs(value)).size());
    label.size = digits == 1 ? _defaultFontSize : _defaultFontSize / (digits * 0.4f);
}

void UIInputRange::SetValue(int value) {
    Choose(value);
    PlaceHandle();
}

void UIInputRange::Choose(int value) {
    if (_maxValue < _minValue) throw std::invalid_argument("a range ends before it begins");
    _currentValue = std::clamp(value, _minValue, _maxValue);
    _minusButton->interactable = _minValue < value;
    _plusButton->interactable = value < _maxValue;
    _currenValueText->text = "Performed: " + std::to_string(_currentValue);
    onValueChanged.Raise(_currentValue);
}

} // namespace vettle
