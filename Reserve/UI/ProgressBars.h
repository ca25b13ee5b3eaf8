#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// A bar that can preview a change of its value in colour.
class UISimpleProgressBar : public View {
public:
    void UpdateProgressBar(float current, float max);
    // Adds the change to the bar as it is now. So call `UpdateProgressBar` before each preview.
    void UpdatePreviewProgressBar(float preview);

private:
    float _currentValue = 0;
    float _maxValue = 0;
    Setting<Color> _positiveColor{this, "positiveColor", {0.37f, 0.82f, 0.6f, 1}};
    Setting<Color> _negativeColor{this, "negativeColor", {0.94f, 0.39f, 0.38f, 1}};
    Part<Image> _previewBar{this, "previewBar"};
    Part<Image> _progressBar{this, "progressBar"};
};

VETTLE_ENUM(SegmentColor, Grey, Blue, Red, Green);

class UIProgressbarSegment : public Image {
public:
    void Fill(SegmentColor color);
    SegmentColor Filled() const { return _filled; }

private:
    SegmentColor _filled{};
};

// Ten segments and the value. A preview colours the segments that would be gained or lost, and shows the change in
// percent.
class UIProgressbar : public View {
public:
    void UpdateProgressBar(float current, float max);
    void UpdatePreviewProgressBar(float preview);

private:
    float Threshold(int segment) const;

    float _maxValue = 0;
    float _currentValue = 0;
    Part<Label> _valueText{this, "valueText"};
    PartList<UIProgressbarSegment> _segments{this, "segments", 10};
};

} // namespace vettle
