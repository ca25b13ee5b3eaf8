#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class SharedGameConfig;
struct ArtifactItem;
struct ArtifactUpgradePreview;

// A progress bar from one level of an artifact to the next, with the current progress and the part that the selection
// adds. If the selection reaches other levels, the bar moves through all of them.
class ArtifactUpgradeProgressView : public View {
public:
    void Show(const ArtifactItem& artifact, const ArtifactUpgradePreview& preview, const SharedGameConfig& config);
    void CompleteSelectionFill(); // skips the animation
    void AnimateCurrentFill(float start);
    float CurrentFill() const { return _currentProgressFill->fillAmount; }

private:
    struct Segment { // from `level` to the next one
        int level;
        float current, added; // fill, from 0 to 1
    };

    void ShowSegment(const Segment& segment);
    void RunTo(int previous, Segment end, std::string amount);
    void ShowChange(int sparePartsToMaxLevel);

    LatestTween _selection, _change, _filling;
    std::optional<int> _shownLevel, _shownSparePartsToMaxLevel;
    Setting<float> _progressFillDuration{this, "progressFillDuration", 0.5f}; // in seconds, like the following four
    Setting<float> _selectionFillDuration{this, "selectionFillDuration", 0.24f};
    Setting<float> _maxLevelsFillDuration{this, "maxLevelsFillDuration", 1.2f};
    Setting<float> _changeFadeDuration{this, "changeFadeDuration", 0.2f};
    Setting<float> _changeShowDuration{this, "changeShowDuration", 1};
    Part<Label> _currentLevelText{this, "currentLevelText"};
    Part<Label> _targetLevelText{this, "targetLevelText"};
    Part<Image> _bar{this, "bar"};
    Part<Image> _addedProgressFill{this, "addedProgressFill", Required, "bar"};
    Part<Image> _currentProgressFill{this, "currentProgressFill", Required, "bar"};
    Part<Label> _progressAmountText{this, "progressAmountText", Required, "bar"};
    Part<Label> _addedSparePartsText{this, "addedSparePartsText"};
};

} // namespace vettle
