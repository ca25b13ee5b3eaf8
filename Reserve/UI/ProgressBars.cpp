#include "Reserve/UI/ProgressBars.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Values/Format.h"

namespace vettle {
namespace {

float Share(float value, float max) { return max == 0 ? 0 : value / max; }
float RoundUpToTenth(float share) { return std::ceil(share * 10.0f) / 10.0f; }

std::string DescribeChange(float current, float preview) {
    const auto percent = [](float part, float of) { return RoundedHalfToEven(part / of * 100); };
    if (preview > current) return Format("{0} <color=#5FFF65>(+{1}%)", current, percent(preview - current, preview));
    if (preview < current) return Format("{0} <color=#FF8989>(-{1}%)", current, percent(current - preview, current));
    return Format("{0}", current);
}

} // namespace

void UISimpleProgressBar::UpdateProgressBar(float current, float max) {
    _currentValue = current;
    _maxValue = max;
    _previewBar->fillAmount = _progressBar->fillAmount = Share(current, max);
}

void UISimpleProgressBar::UpdatePreviewProgressBar(float preview) {
    const float change = Share(preview, _maxValue) - Share(_currentValue, _maxValue);
    Image& changed = change > 0 ? *_previewBar : *_progressBar;
    changed.fillAmount = changed.fillAmount + change;
    _previewBar->color = change > 0 ? _positiveColor : _negativeColor;
}

void UIProgressbarSegment::Fill(SegmentColor filled) {
    constexpr std::array kColors{"edge", "steel", "bad", "good"};
    _filled = filled;
    color = Stage::Current().look.GetColor(kColors[static_cast<std::size_t>(filled)]);
}

float UIProgressbar::Threshold(int segment) const { return static_cast<float>(segment * _segments.Count()) / 100.0f; }

void UIProgressbar::UpdateProgressBar(float current, float max) {
    _currentValue = current;
    _maxValue = max;
    _valueText->text = Format("{0}", current);
    for (int i = 0; i < _segments.Count(); ++i)
        _segments[i].Fill(Share(current, max) >= Threshold(i) ? SegmentColor::Blue : SegmentColor::Grey);
}

void UIProgressbar::UpdatePreviewProgressBar(float preview) {
    if (_maxValue == 0) preview = _currentValue;
    _valueText->text = DescribeChange(_currentValue, preview);
    const float now = Share(_currentValue, _maxValue);
    const float then = Share(preview, _maxValue);
    for (int i = 0; i < _segments.Count(); ++i) {
        const float threshold = Threshold(i);
        const bool isLost =
            preview < _currentValue && threshold <= RoundUpToTenth(now) && threshold >= RoundUpToTenth(then);
        const bool isGained = then > now && then >= threshold;
        _segments[i].Fill(isLost             ? SegmentColor::Red
                          : now >= threshold ? SegmentColor::Blue
                          : isGained         ? SegmentColor::Green
                                             : SegmentColor::Grey);
    }
}

} // namespace vettle
