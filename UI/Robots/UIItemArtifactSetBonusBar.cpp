#include "UI/Robots/UIItemArtifactSetBonusBar.h"

#include "Services/Robots/ArtifactsResourceProvider.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

void UIItemArtifactSetBonusBar::OnCreated() {
    _previousButton->OnClick([this] { Turn(-1); });
    _nextButton->OnClick([this] { Turn(1); });
    _hintButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickInfoButton);
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_hintButton, {.name = Translate("feature_artifact_title_hint_set_bonus"),
                           .description = Translate("feature_artifact_description_hint_set_bonus")});
    });
}

void UIItemArtifactSetBonusBar::ShowSetBonus(const ArtifactSetConfig& set, int equippedCount, int activeLevel) {
    const bool isOther = !_set || _set->setId != set.setId || _activeLevel != activeLevel;
    if (isOther) _page = std::max(activeLevel - 1, 0);
    _set = &set;
    _equippedCount = equippedCount;
    _activeLevel = activeLevel;
    const auto& looks = *Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
    if (const ArtifactSetStaticData* const look = looks.GetSet(set.staticDataAddressableKey)) {
        _background->color = look->bonusBackgroundColor.ToColor();
        _setNameText->text = Translate("feature_artifact_set_bonus_title", Translate(look->nameLocalizationKey));
    }
    RefreshPage();
}

void UIItemArtifactSetBonusBar::Turn(int way) {
    GivePressFeedback(GameSound::ClickTab);
    _page += way;
    RefreshPage();
}

void UIItemArtifactSetBonusBar::RefreshPage() {
    const auto& requirements = _set->abilityUnlockRequirements;
    const auto& looks = *Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
    const PassiveAbilityConfig& ability = *_set->passiveAbility;
    if (const PassiveAbilityStaticData* const look = looks.GetPassiveAbility(ability.staticDataAddressableKey)) {
        _setIcon->sprite = look->iconSprite.String();
        _descriptionText->text = look->GetDescription(Services().localization, *ability.definition, _page + 1);
    }
    std::vector<int> milestones;
    for (const auto& requirement : requirements) milestones.push_back(requirement->requiredArtifactsCount);
    _cells->Show(_equippedCount, milestones.at(static_cast<std::size_t>(_page)), milestones);
    for (int i = 0; i < _pageDots.Count(); ++i) {
        _pageDots[i].SetActive(i < requirements.Size());
        _pageDots[i].SetBox(i == _page ? "fill" : "pill");
    }
    _levelCounterText->text = Translate("common_lvl_value", _page + 1);
    _activatedHolder->SetActive(_page < _activeLevel);
    _descriptionText->group.alpha = _page < _activeLevel ? 1 : 0.6f;
    _previousButton->SetActive(_page > 0);
    _nextButton->SetActive(_page + 1 < requirements.Size());
}

} // namespace vettle
