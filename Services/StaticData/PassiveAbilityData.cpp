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
    const std::string& given = FamilyOf<PassiveAbilityDefinition>().ClassOf(ability)->table().name;
    const std::string expected = kind.String() + "PassiveAbilityDefinition";
    if (given == expected)
        return std::visit([&](const auto* values) { return Fill(format, *values); }, ability.GetLevel(level));
    LogError(Format("Passive ability static data '{0}' expects {1}, but got {2}", iconSprite, expected, given));
    return format;
}

VETTLE_DESCRIBE(PassiveAbilityStaticData, kind, iconSprite, descriptionLocalizationKey, hintDescriptionLocalizationKey,
                popUpObject, deactivatePopUpObject, effect, effectDurationSecs, activationSound);

} // namespace vettle
