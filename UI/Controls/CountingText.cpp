#include "UI/Controls/CountingText.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Values/ParseNumber.h"
#include "Services/Texts/Amounts.h"

namespace vettle {

void TextValueTweener::AnimateText(int newValue, Duration length) {
    Stop();
    const int before = ShownNumber();
    if (before == newValue) return;
    _usualColor = color;
    color = newValue < before ? _targetColorDegrade : _targetColorUpgrade;
    const auto show = [this](int now) { ShowNumber(now); };
    _counting.Start(ChangeFrom(before, newValue, _durationOverride > 0 ? Seconds(_durationOverride) : length, show)
                        .Of(TargetOf(*this)),
                    {.onCompleted = [this] { Stop(); }});
}

void TextValueTweener::ShowAtOnce(std::string shown) {
    Stop();
    text = std::move(shown);
}

void TextValueTweener::ShowAtOnce(int value) {
    Stop();
    ShowNumber(value);
}

void TextValueTweener::Stop() {
    _counting.Kill();
    if (_usualColor) color = *_usualColor;
    _usualColor.reset();
}

void TextValueTweener::ShowNumber(int value) {
    _lastNumber = value;
    text = FormattedAmount(value);
}

// Remembers the number because the text cannot be parsed in every language: "1,250" may mean 1.25.
int TextValueTweener::ShownNumber() const {
    return text == FormattedAmount(_lastNumber) ? _lastNumber : ParseNumber<int>(text.Get()).value_or(0);
}

} // namespace vettle
