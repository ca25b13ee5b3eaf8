#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class SharedGameConfig;
struct ArtifactItem;
struct ArtifactUpgradePreview;

// One level of an artifact as a bar: what it has, and what the player's choice adds. When that leads to other levels,
// the bar runs through all of them.
class ArtifactUpgradeProgressView : public View {
public:
    void Show(const ArtifactItem& artifact, const ArtifactUpgradePreview& preview, const SharedGameConfig& config);
    void CompleteSelectionFill(); // stands at once as it would in the end
    void AnimateCurrentFill(float start);
    float CurrentFill() const { return _currentProgressFill->fillAmount; }

private:
    struct Segment { // levels from this one to the next
        int level;
        float current, added; // shares
    };

    void ShowSegment(const Segment& segment);
    void RunTo(int previous, Segment end, std::string amount);
    void ShowChange(int sparePartsToMaxLevel);

    LatestTween _selection, _change, _filling;
    std::optional<int> _shownLevel, _shownSparePartsToMaxLevel;
    Setting<float> _progressFillDuration{this, "progressFillDuration", 0.5f}; // seconds, like all of these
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
