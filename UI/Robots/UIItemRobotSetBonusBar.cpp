#include "UI/Robots/UIItemRobotSetBonusBar.h"

#include "Services/Robots/ArtifactsResourceProvider.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

static const ArtifactsResourceProvider& Looks() {
    return *Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
}

void UIItemRobotSetBonusIcon::OnCreated() {
    SetActive(false);
    OnClick([this] { OpenHint(); });
}

void UIItemRobotSetBonusIcon::Show(const ArtifactSetConfig& set, int equippedCount, int activeLevel) {
    _set = &set;
    _equippedCount = equippedCount;
    _activeLevel = activeLevel;
    const auto* const look = Looks().GetPassiveAbility(set.passiveAbility->staticDataAddressableKey);
    _iconImage->sprite = look ? look->iconSprite.String() : "";
    _countText->text = std::to_string(equippedCount);
    const int last = set.abilityUnlockRequirements.Size();
    _normalCircle->SetActive(activeLevel > 0 && activeLevel < last);
    _upgradedCircle->SetActive(activeLevel > 0 && activeLevel == last);
    _bonusText->SetActive(activeLevel > 0);
    _bonusText->text = Translate("common_lvl_value", activeLevel);
    SetActive(true);
}

std::string UIItemRobotSetBonusIcon::GetBonusDescription() const {
    const PassiveAbilityConfig& ability = *_set->passiveAbility;
    const auto* const look = Looks().GetPassiveAbility(ability.staticDataAddressableKey);
    return look ? look->GetDescription(Services().localization, *ability.definition, _activeLevel) : "";
}

void UIItemRobotSetBonusIcon::OpenHint() {
    GivePressFeedback(GameSound::ClickTab);
    const ArtifactSetStaticData* const look = Looks().GetSet(_set->staticDataAddressableKey);
    ArtifactSetBonusPayload payload{{.anchorPosition = TooltipAnchorPosition::MiddleTop}};
    payload.name = Translate("feature_artifact_set_bonus_title", look ? Translate(look->nameLocalizationKey) : "");
    payload.description = Translate("feature_artifact_description_hint_set_bonus");
    payload.equippedCount = _equippedCount;
    const PassiveAbilityConfig& ability = *_set->passiveAbility;
    const auto* const abilityLook = Looks().GetPassiveAbility(ability.staticDataAddressableKey);
    int level = 0;
    for (const auto& requirement : _set->abilityUnlockRequirements) {
        ++level;
        payload.levels.push_back(
            {requirement->requiredArtifactsCount,
             abilityLook ? abilityLook->GetHintDescription(Services().localization, *ability.definition, level) : ""});
    }
    Services().tooltips.ShowTooltipForRect<ArtifactSetBonusTooltip>(*this, payload);
}

void UIItemRobotSetBonusBar::Show(const RobotSaveData& robot, const PlayerModel& player) {
    int shown = 0;
    for (const ArtifactSetConfig& set : player.Config().artifactSetsConfig) {
        const int count = robot.CountEquippedFromSet(set.setId);
        if (count > 0 && shown < _icons.Count()) _icons[shown++].Show(set, count, set.GetBonusMechanicLevel(robot));
    }
    SetActive(shown > 0);
    for (int i = shown; i < _icons.Count(); ++i) _icons[i].SetActive(false);
}

UIItemRobotSetBonusIcon* UIItemRobotSetBonusBar::TryGetActivatedIcon() const {
    for (UIItemRobotSetBonusIcon* const icon : _icons)
        if (icon->IsActiveSelf() && icon->ActiveLevel() > 0) return icon;
    return nullptr;
}

void UIItemRobotSetBonusBar::HideNotActivatedIcons() {
    for (UIItemRobotSetBonusIcon* const icon : _icons)
        if (icon->ActiveLevel() < 1) icon->SetActive(false);
}

void UIItemExtendedRobotSetBonusBar::Show(const RobotSaveData& robot, const PlayerModel& player) {
    const std::size_t count = robot.EquippedArtifacts().size();
    SetActive(count > 0 || player.Artifacts().isUnlocked);
    _baseBar->Show(robot, player);
    _installedArtifactsText->text = Format("{0}/{1}", count, player.Config().artifactSlotsConfig.Count());
    _noArtifactsHolder->SetActive(count == 0);
    UIItemRobotSetBonusIcon* const active = _baseBar->TryGetActivatedIcon();
    _activeLevelBadge->SetActive(active != nullptr);
    _bonusDescriptionText->text = active ? active->GetBonusDescription() : "";
    if (!active) return;
    _baseBar->HideNotActivatedIcons();
    active->HideLevel();
    _activeLevelText->text = Translate("common_lvl_value", active->ActiveLevel());
}

} // namespace vettle
