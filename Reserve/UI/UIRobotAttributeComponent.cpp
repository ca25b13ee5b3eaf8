#include "Reserve/UI/UIRobotAttributeComponent.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

static bool AreAboutEqual(float a, float b) {
    const float tolerance = std::max(std::abs(a), std::abs(b)) * 1e-6f;
    return std::abs(a - b) < std::max(tolerance, 8 * std::numeric_limits<float>::denorm_min());
}

void UIRobotAttributeComponent::ShowNumber(float value) {
    _isUpgrade = false;
    _value->text = std::to_string(RoundedHalfToEven(value));
    _value->color = _defaultColor;
}

void UIRobotAttributeComponent::UpdateValue(float currentValue, float maxValue) {
    _currentValue = currentValue;
    _progressBar->UpdateProgressBar(currentValue, maxValue);
    ShowNumber(currentValue);
}

void UIRobotAttributeComponent::PreviewValue(float previewValue) {
    _progressBar->UpdatePreviewProgressBar(previewValue);
    ShowNumber(previewValue);
    if (AreAboutEqual(previewValue, _currentValue)) return;
    _isUpgrade = previewValue > _currentValue;
    _value->color = StaticData().colors->GetStatsDifferenceColor(_isUpgrade ? 1 : -1).ToColor();
}

void UIRobotAttributeComponent::TryPlayUpgradeAnimation() {
    if (_isUpgrade) _upgradeAnimation->Play();
}

} // namespace vettle
