#include "Features/Battle/UnitInfoWidgets.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/AbilityItems.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

constexpr Duration kHighlightLength = Seconds(GameConfig::DurationAnim);

void UnitInfoIcon::Initialize(std::shared_ptr<RobotContainer> robot, bool isPlayerRobot) {
    _robot = std::move(robot);
    _fighter->Show(*_robot, isPlayerRobot ? Team::Player : Team::Enemy);
}

void UnitInfoIcon::Highlight(bool isHighlighted) {
    _highlightImage->SetActive(isHighlighted);
    _size.Start(ScaleTo(*this, isHighlighted ? 1.1f : 1, kHighlightLength));
    _fade.Start(FadeTo(*_button, isHighlighted ? 1 : 0.6f, kHighlightLength));
}

void UIAbilityContainer::UpdateInformation(std::shared_ptr<const AbilityContainer> ability) {
    _ability = std::move(ability);
    const AbilityConfig& config = _ability->Config();
    const AbilityStaticData* const look = _ability->staticData;
    _image->sprite = look ? look->sprite.String() : "";
    _imageFrame->color = StaticData().colors->GetColorForSkillType(config.skillType).ToColor();
    _abilityTypeIcon->sprite = GetKindSprite(config);
    _levelText->text = Translate("common_lvl_value", _ability->level + 1);
    _typeCaption->text = look ? Translate(look->nameLocalizationKey) : config.abilityId.String();
    SetHighlightActivation(false);
}

void UIAbilityContainer::SetHighlightActivation(bool isActive) {
    const ColorStaticData& colors = *StaticData().colors;
    _typeCaption->SetActive(isActive);
    _border->color = (isActive ? colors.selectedBorderColor : colors.defaultBorderColor).ToColor();
    scale = isActive ? Vector3(1.1f, 1.1f, 1) : Vector3(1, 1, 1);
}

void UIUnitInfoAbilitiesComponent::ShowSkills(const RobotContainer& robot) {
    for (UIAbilityContainer* slot : std::exchange(_shown, {})) slot->DestroyAtOnce();
    for (const auto& ability : robot.GetSkills()) {
        UIAbilityContainer& slot = _abilityContainer.Instantiate(*_slots);
        slot.UpdateInformation(ability);
        slot.onClick.Add([this, &slot] { DisplayAbilityInfo(slot); });
        _shown.push_back(&slot);
    }
    if (!_shown.empty()) _shown.front()->SetHighlightActivation(true);
}

void UIUnitInfoAbilitiesComponent::DisplayAbilityInfo(UIAbilityContainer& slot) {
    for (UIAbilityContainer* each : _shown) each->SetHighlightActivation(each == &slot);
    Services().audio.PlaySound(GameSound::ClickTab);
    Services().tooltips.ShowTooltipForRect<UIAbilityTooltip>(slot, {{}, slot.GetAbility()});
}

} // namespace vettle
