#include "Features/Battle/UIAbilityComponent.h"

#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/AbilityData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/AbilityItems.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

using AbilityPtr = std::shared_ptr<AbilityContainer>;

void UIAbilityComponent::OnCreated() {
    Listen(Services().abilities.onSkillSelected, [this](const AbilityPtr& ability) {
        if (ability) Explain(*ability);
    });
}

// If so, the player can tap any target.
static bool AffectsAllTargetsAlike(const AbilityContainer& ability) {
    const AbilityLevelData& data = ability.GetLevelData();
    return ability.IsSplash() && data.typeValueMin == data.splashValueMin && data.typeValueMax == data.splashValueMax;
}

void UIAbilityComponent::Explain(const AbilityContainer& ability) {
    const AbilityStaticData* const look = ability.staticData;
    const LocalizationKey whom = ability.Config().skillType == SkillType::Buff ? "battle_tap_self"
                                 : AffectsAllTargetsAlike(ability)             ? "battle_tap_anyone"
                                                                               : "battle_tap_target";
    _chosenTitle->text = look ? Translate(whom) : "";
    _chosenText->text = look ? Translate(look->descriptionLocalizationKey) : "";
}

// Starts right after the last ability and ends before the screen's edge.
void UIAbilityComponent::PlaceExplanation() {
    constexpr float kGap = 32, kWidest = 460, kEdge = 936;
    const float left = _abilitiesHolder->PreferredSize(2 * kEdge).x / 2 + kGap;
    const float width = std::min(kWidest, kEdge - left);
    _chosen->SetSize({width, _chosen->Size().y});
    _chosen->anchoredPosition = Vector3(left + width / 2, _chosen->anchoredPosition->y);
}

void UIAbilityComponent::UpdateSkills(const RobotContainer& robot) {
    for (RobotSkillItemUI* item : std::exchange(_items, {})) item->DestroyAtOnce();
    for (Label* label : {&*_chosenTitle, &*_chosenText}) label->text = "";
    for (const AbilityPtr& ability : SortAbilities(robot.GetSkills())) {
        RobotSkillItemUI& item = _item.Instantiate(*_abilitiesHolder);
        item.name = ability->Config().abilityId.String(); // lessons find the ability by this name
        item.Initialize(ability);
        item.onClick.Add([this, &item] { OnSkillClick(item); });
        item.onLongClick.Add([this, &item] { OnSkillLongClick(item); });
        item.PopIn();
        _items.push_back(&item);
    }
    float widest = 1;
    for (RobotSkillItemUI* item : _items) widest = std::max(widest, item->NameWidth());
    for (RobotSkillItemUI* item : _items) item->FitName(widest);
    PlaceExplanation();
    Services().tutorial.TriggerEvent(TutorialEvent::AbilitiesUpdated);
}

// Blocks input for a moment, so that a late tap for the previous robot does not use an ability of this one. The delay
// does not depend on the battle's speed.
void UIAbilityComponent::UpdateState(bool isPlayersTurn) {
    SetVisibility(isPlayersTurn);
    group.blocksTouches = group.interactable = false;
    _unlocking.End();
    if (!isPlayersTurn) return;
    const auto unlock = [this] { group.blocksTouches = group.interactable = true; };
    _unlocking = Running(CallLater(Seconds(GameConfig::DurationAnim), unlock, Clock::Real));
}

void UIAbilityComponent::OnSkillClick(RobotSkillItemUI& item) {
    GivePressFeedback(GameSound::ClickAbility);
    if (item.IsSelected() || item.GetAbility()->IsCooldown()) return item.ConfirmTap();
    for (RobotSkillItemUI* each : _items) each->Select(each == &item);
    Services().abilities.SelectSkill(item.GetAbility());
}

void UIAbilityComponent::OnSkillLongClick(const RobotSkillItemUI& item) const {
    GivePressFeedback(GameSound::ClickTab, HapticPreset::LightImpact);
    Services().tooltips.ShowTooltipForRect<UIAbilityTooltip>(const_cast<RobotSkillItemUI&>(item),
                                                             {.abilityContainer = item.GetAbility()});
}

} // namespace vettle
