#include "UI/Items/AbilityInfo.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Values/Format.h"
#include "Services/Assets/IAssetResourceContainer.h"
#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Texts/Amounts.h"
#include "Services/Utils/Lists.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

std::string Level(int index) { return Translate("common_lvl_value", index + 1); }
int WholePercent(float share) { return RoundedHalfToEven(share * 100.0f); }
std::string Percent(float share) { return Translate("common_percentage", WholePercent(share)); }
std::string FormatPercentWithDecimal(float share) { // with one decimal, if it is not 0
    const float percent = static_cast<float>(RoundedHalfToEven(share * 1000.0f)) / 10;
    return Translate("common_percentage", FormattedDecimal(Format("{0}", percent)));
}

// Shows one value, or both if the next rank changes it.
template <class T> std::string FormatCurrentAndNext(T now, T next, std::string (*show)(T)) {
    return now == next ? show(now) : Translate("common_rank_up_values_upgrade", show(now), show(next));
}

std::string Range(const AbilityContainer& ability, Fix32 AbilityLevelData::* min, Fix32 AbilityLevelData::* max,
                  bool showNextRankValues) {
    const auto range = [&](int rankDelta) {
        const AbilityLevelData& data = ability.GetLevelData(rankDelta);
        return Translate("common_ability_values_range", WholePercent((data.*min).ToFloat()),
                         WholePercent((data.*max).ToFloat()));
    };
    return showNextRankValues ? Translate("common_rank_up_values_upgrade", range(0), range(1)) : range(0);
}

// Only attacks and healing have a text with numbers. Other abilities get a null key.
LocalizationKey DescriptionKey(const AbilityConfig& ability) {
    const bool isSolo = ability.target == TargetType::Single;
    switch (ability.skillType) {
    case SkillType::Attack: return isSolo ? "description_of_ability_attack_solo" : "description_of_ability_attack_aoe";
    case SkillType::Heal: return isSolo ? "description_of_ability_heal_solo" : "description_of_ability_heal_aoe";
    default: return {};
    }
}

} // namespace

void UIAbilityInfoComponent::Initialize(const AbilityContainer& ability, bool showNextRankValues) {
    const AbilityConfig& config = ability.Config();
    const AbilityStaticData* const look = ability.staticData;
    _nameText->text = look ? Translate(look->nameLocalizationKey) : config.abilityId.String();
    _cooldownText->text = std::to_string(config.cooldown);
    _abilityLevelText->text =
        FormatCurrentAndNext(ability.level, showNextRankValues ? ability.level + 1 : ability.level, Level);

    const std::string own = look ? Translate(look->descriptionLocalizationKey) : "";
    const LocalizationKey key = DescriptionKey(config);
    using Data = AbilityLevelData;
    _descriptionText->text =
        key.IsNull() ? own
                     : Translate(key, own, Range(ability, &Data::typeValueMin, &Data::typeValueMax, showNextRankValues),
                                 Range(ability, &Data::splashValueMin, &Data::splashValueMax, showNextRankValues));
}

void UIAbilityEffectEntryComponent::Initialize(const AbilityEffectPayload& payload) {
    const EffectConfig& effect = *payload.effectConfig;
    const AbilityEffectRank now = payload.now;
    const AbilityEffectRank next = payload.nextRank.value_or(now);
    _effectLevelText->text = FormatCurrentAndNext(now.level, next.level, Level);
    _effectChanceText->text = FormatCurrentAndNext(now.chance, next.chance, Percent);

    const auto* const resources = Services().resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
    const SkillEffectStaticData* const look = resources->GetAbilityEffectStaticData(effect.effectId);
    if (!look) return; // no picture or text exists for this effect
    const auto value = [&](int level) { return GetElementOrLast(effect.levelValue, level).ToFloat(); };
    _effectIcon->sprite = look->GetIcon(now.level).String();
    _effectNameText->text = Translate(look->localizationNameKeys);
    const std::string strength = payload.value ? FormatPercentWithDecimal(*payload.value)
                                               : FormatCurrentAndNext(value(now.level), value(next.level), Percent);
    _effectDescriptionText->text =
        Translate(look->GetAbilityDescription(payload.abilityDescriptionType), strength, effect.duration);
}

} // namespace vettle
