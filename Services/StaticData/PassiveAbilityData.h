// How a robot's passive ability looks and sounds, and how its numbers read.
#pragma once

#include "Platform/Values/Fix64.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class LocalizationService;
struct PassiveAbilityDefinition;

struct PassiveAbilityStaticData {
    Text kind; // "Berserk", like the definition
    SpriteId iconSprite;
    LocalizationKey descriptionLocalizationKey, hintDescriptionLocalizationKey;
    TemplateId popUpObject; // when it begins, and for a lasting one also when it ends
    TemplateId deactivatePopUpObject;
    TemplateId effect;
    float effectDurationSecs = 1;
    AudioContainer activationSound;

    // Of a level from 1 on. A definition of another kind is a mistake in the data: the text then shows its
    // placeholders.
    std::string GetDescription(const LocalizationService& texts, const PassiveAbilityDefinition& ability,
                               int level) const;
    std::string GetHintDescription(const LocalizationService& texts, const PassiveAbilityDefinition& ability,
                                   int level) const;
    std::string FormatDescription(const std::string& format, const PassiveAbilityDefinition& ability, int level) const;

    static void Describe(Record<PassiveAbilityStaticData>& record);
};

int ToPercent(Fix64 ratio); // halves go up

} // namespace vettle
