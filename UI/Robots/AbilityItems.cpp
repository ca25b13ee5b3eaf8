#include "UI/Robots/AbilityItems.h"

#include "Platform/Values/Letters.h"
#include "Services/Assets/IAssetResourceContainer.h"
#include "Services/GameServices.h"
#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

static std::string NameInLowerCase(const AbilityContainer& ability) {
    return ability.staticData ? ToLower(Translate(ability.staticData->nameLocalizationKey)) : "";
}

std::vector<std::shared_ptr<AbilityContainer>> SortAbilities(std::vector<std::shared_ptr<AbilityContainer>> abilities) {
    std::ranges::stable_sort(abilities, {}, [](const std::shared_ptr<AbilityContainer>& ability) {
        return std::tuple(ability->Config().skillType, -ability->level, NameInLowerCase(*ability));
    });
    return abilities;
}

std::string GetKindSprite(const AbilityConfig& ability) {
    const auto& resources = *Services().resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
    return resources.abilitySprites->GetSkillTypeIcon(ability.skillType, ability.target).String();
}

void UIAbilityItem::Initialize(Ability ability, bool showNextLevel) {
    _ability = std::move(ability);
    _showNextLevel = showNextLevel;
    const AbilityConfig& config = _ability->Config();
    const AbilityStaticData* const look = _ability->staticData;
    _icon->sprite = look ? look->sprite.String() : "unknown";
    _levelText->text = std::to_string(_ability->level + 1);
    _frameImage->color = StaticData().colors->GetColorForSkillType(config.skillType).ToColor();
    _abilityTypeIcon->sprite = GetKindSprite(config);
    _selectedOutline->SetActive(false);
}

void UIAbilityItem::OnPressed() {
    Button::OnPressed();
    if (!opensTooltip || !_ability) return;
    GivePressFeedback(GameSound::ClickAbility);
    AbilityPayload payload{{.anchorPosition = showsTooltipOnTheLeft ? TooltipAnchorPosition::MiddleLeft
                                                                    : TooltipAnchorPosition::MiddleRight}};
    payload.abilityContainer = _ability;
    payload.showNextRankValues = _showNextLevel;
    Services().tooltips.ShowTooltipForRect<UIAbilityTooltip>(*this, payload);
}

} // namespace vettle
