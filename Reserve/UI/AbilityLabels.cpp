#include "Reserve/UI/AbilityLabels.h"

#include "Platform/Values/Utf8.h"
#include "Services/StaticData/AbilityData.h"

namespace vettle {

void UIAbilityInfoContainer::UpdateBonusIcon(const std::string& sprite) {
    if (!_bonusIconImage) return;
    _bonusIconImage->SetActive(true);
    _bonusIconImage->sprite = sprite;
}

void UIAbilityInfoContainer::UpdateText(const std::string& name) {
    _nameText->text = name;
    if (!_isResizeSize) return;
    _nameText->SetSize({_widthPerCharacter * static_cast<float>(CountLetters(name)), _nameText->Size().y});
}

void UIAbilityParameters::UpdateParameters(const AbilityStaticData* ability) {
    _targetText->text = std::to_string(ability ? ability->targets : 0);
    _cooldownText->text = std::to_string(ability ? ability->cooldown : 0);
    _robotTypeText->text = ability ? ToName(ability->type) : "0";
}

} // namespace vettle
