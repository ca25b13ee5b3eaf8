// The appearance and sounds of a passive ability, and its description.
#pragma once

#include "Platform/Values/Fix64.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class LocalizationService;
struct PassiveAbilityDefinition;

struct PassiveAbilityStaticData {
    Text kind; // such as "Berserk"; must match the class of the definition
    SpriteId iconSprite;
    LocalizationKey descriptionLocalizationKey, hintDescriptionLocalizationKey;
    // Shown when the ability begins; `deactivatePopUpObject` is shown when a lasting ability ends.
    TemplateId popUpObject;
    TemplateId deactivatePopUpObject;
    TemplateId effect;
    float effectDurationSecs = 1;
    AudioContainer activationSound;

    // The descriptions contain the ability's values. Levels are counted from 1. If the definition does not match
    // `kind`, an error is logged and the text keeps its placeholders.
    std::string GetDescription(const LocalizationService& texts, const PassiveAbilityDefinition& ability,
                               int level) const;
    std::string GetHintDescription(const LocalizationService& texts, const PassiveAbilityDefinition& ability,
                                   int level) const;
    std::string FormatDescription(const std::string& format, const PassiveAbilityDefinition& ability, int level) const;

    static void Describe(Record<PassiveAbilityStaticData>& record);
};

int ToPercent(Fix64 ratio); // rounds to the nearest integer, halves up

} // namespace vettle
