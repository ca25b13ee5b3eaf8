#include "Features/Battle/RobotSkillItemUI.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/AbilityItems.h"

namespace vettle {

constexpr Duration kSelectionLength = Seconds(GameConfig::DurationAnim);

void RobotSkillItemUI::OnCreated() {
    _selectedImage->group.alpha = 0;
    LongTouchButton& touch = _button->Attach<LongTouchButton>();
    touch.onClick.Add([this] { onClick.Raise(); });
    touch.onLongClick.Add([this] { onLongClick.Raise(); });
}

void RobotSkillItemUI::Initialize(std::shared_ptr<AbilityContainer> ability) {
    _ability = std::move(ability);
    const AbilityConfig& config = _ability->Config();
    const AbilityStaticData* const look = _ability->staticData;
    const Color kind = StaticData().colors->GetColorForSkillType(config.skillType).ToColor();
    _borderImage->color = kind;
    _abilityTypeBorderImage->color = kind;
    _abilityTypeImage->sprite = GetKindSprite(config);
    _image->sprite = look ? look->sprite.String() : "";
    _nameText->text = look ? Translate(look->nameLocalizationKey) : config.abilityId.String();
    Listen<&RobotSkillItemUI::OnUpdateCooldown>(_ability->onUpdate);
    OnUpdateCooldown(_ability->cooldown);
}

void RobotSkillItemUI::FitName(float widest) {
    const Vector2 room = _nameText->Size();
    _nameText->SetSize({room.x * NameWidth() / widest, room.y});
}

void RobotSkillItemUI::OnUpdateCooldown(int cooldown) {
    ShowCooldown(cooldown);
    if (cooldown > 0) PulseCooldown(cooldown);
}

void RobotSkillItemUI::ShowCooldown(int cooldown) {
    const bool isResting = cooldown > 0;
    _cooldownText->SetActive(isResting);
    _cooldownProgressbarImage->SetActive(isResting);
    _cooldownText->text = std::to_string(cooldown);
    _cooldownProgressbarImage->fillAmount =
        static_cast<float>(cooldown) / static_cast<float>(std::max(1, _ability->GetMaxCooldown()));
}

void RobotSkillItemUI::PulseCooldown(int cooldown) {
    constexpr Duration kHalf = Seconds(0.5);
    const Color usual{1, 1, 1, 1}, alert = Stage::Current().look.GetColor("brass");
    Sequence pulse;
    pulse.Pause(kHalf)
        .Append(ScaleTo(*_cooldownText, 2, kHalf))
        .Join(Move(*_cooldownText, _cooldownText->color, alert, kHalf))
        .Append(ScaleTo(*_cooldownText, 1, kHalf))
        .Join(Move(*_cooldownText, _cooldownText->color, usual, kHalf))
        .Call([this, cooldown] { ShowCooldown(cooldown); });
    _cooldownText->scale = Vector3(1, 1, 1);
    _pulse.Start(pulse, {.boundTo = TargetOf(*this)});
}

void RobotSkillItemUI::Select(bool isSelected) {
    if (std::exchange(_isSelected, isSelected) == isSelected) return;
    _size.Start(ScaleTo(*this, isSelected ? _selectedScale.Get() : 1, kSelectionLength));
    _frame.Start(FadeTo(*_selectedImage, isSelected ? 1 : 0, kSelectionLength));
}

// Confirms a tap that changes nothing.
void RobotSkillItemUI::ConfirmTap() {
    const float usual = _isSelected ? _selectedScale.Get() : 1;
    Sequence nod;
    nod.Append(ScaleTo(*this, usual * 0.9f, Seconds(0.08))).Append(ScaleTo(*this, usual, Seconds(0.12)));
    _size.Start(nod);
}

void RobotSkillItemUI::PopIn() {
    scale = Vector3();
    _size.Start(ScaleTo(*this, 1, Seconds(0.5)).With(Ease::OutSine));
}

} // namespace vettle
