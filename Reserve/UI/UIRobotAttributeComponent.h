#pragma once

#include "Reserve/UI/ProgressBars.h"
#include "Reserve/UI/UpgradeAnimations.h"

namespace vettle {

// One value of a robot with its bar, and a preview of a change.
class UIRobotAttributeComponent : public View {
public:
    void UpdateValue(float currentValue, float maxValue);
    void PreviewValue(float previewValue); // in the colour of a gain or a loss
    void SetTextColor(Color color) { _value->color = color; }
    void TryPlayUpgradeAnimation(); // if the last preview was a gain

private:
    void ShowNumber(float value);

    float _currentValue = 0;
    bool _isUpgrade = false;
    Setting<Color> _defaultColor{this, "defaultColor", {1, 1, 1, 1}};
    Part<UISimpleProgressBar> _progressBar{this, "progressBar"};
    Part<Label> _value{this, "value"};
    Part<ModuleStatUpgradeAnimation> _upgradeAnimation{this, "upgradeAnimation"};
};

} // namespace vettle
