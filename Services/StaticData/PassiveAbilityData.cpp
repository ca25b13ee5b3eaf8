#include "Services/StaticData/PassiveAbilityData.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/DescribeByName.h"
#include "Platform/Values/Format.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"

namespace vettle {

int ToPercent(Fix64 ratio) { return (ratio * 100).RoundToInt(); }

static std::string Fill(const std::string& format, const BerserkLevel& level) {
    return Format(format, ToPercent(level.triggerHpPercent), ToPercent(level.atkBonusPercent), level.durationTurns,
                  level.cooldownTurns);
}
static std::string Fill(const std::string& format, const CataclysmLevel& level) {
    return Format(format, ToPercent(level.damageMinPercent), ToPercent(level.damageMaxPercent));
}
static std::string Fill(const std::string& format, const ResurgentLevel& level) {
    return Format(format, ToPercent(level.chancePercent), ToPercent(level.reviveHpMinPercent),
                  ToPercent(level.reviveHpMaxPercent));
}

template <class Level>
static bool TryFill(std::string& text, const Text& kind, const PassiveAbilityDefinition& ability, int level) {
    const auto* definition = dynamic_cast<const PassiveAbilityDefinitionOf<Level>*>(&ability);
    if (!definition || kind.String() + "Level" != TypeName<Level>()) return false;
    text = Fill(text, *definition->levels[level - 1]);
    return true;
}

std::string PassiveAbilityStaticData::GetDescription(const LocalizationService& texts,
                                                     const PassiveAbilityDefinition& ability, int level) const {
    return FormatDescription(texts.GetTextByKey(descriptionLocalizationKey), ability, level);
}
std::string PassiveAbilityStaticData::GetHintDescription(const LocalizationService& texts,
                                                         const PassiveAbilityDefinition& ability, int level) const {
    return FormatDescription(texts.GetTextByKey(hintDescriptionLocalizationKey), ability, level);
}

std::string PassiveAbilityStaticData::FormatDescription(const std::string& format,
                                                        const PassiveAbilityDefinition& ability, int level) const {
    std::string text = format;
    if (!TryFill<BerserkLevel>(text, kind, ability, level) && !TryFill<CataclysmLevel>(text, kind, ability, level) &&
        !TryFill<ResurgentLevel>(text, kind, ability, level))
        LogError("Passive ability static data '" + iconSprite.String() + "' expects " + kind.String() +
                 "PassiveAbilityDefinition, but got " +
                 FamilyOf<PassiveAbilityDefinition>().ClassOf(ability)->table().name);
    return text;
}

VETTLE_DESCRIBE(PassiveAbilityStaticData, kind, iconSprite, descriptionLocalizationKey, hintDescriptionLocalizationKey,
                popUpObject, deactivatePopUpObject, effect, effectDurationSecs, activationSound);

} // namespace vettle
