// Describes an ability in words. Can also show the values that the next rank changes.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/StaticData/AbilityData.h"

namespace vettle {

class AbilityContainer;
struct EffectConfig;

class UIAbilityInfoComponent : public View {
public:
    void Initialize(const AbilityContainer& ability, bool showNextRankValues);

private:
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _abilityLevelText{this, "abilityLevelText"};
    Part<Label> _cooldownText{this, "cooldownText"};
    Part<Label> _descriptionText{this, "descriptionText"};
};

struct AbilityEffectRank {
    int level = 0;    // the effect's level, counted from 0
    float chance = 0; // from 0 to 1

    bool operator==(const AbilityEffectRank&) const = default;
};

struct AbilityEffectPayload {
    const EffectConfig* effectConfig = nullptr;
    AbilityEffectRank now;
    std::optional<AbilityEffectRank> nextRank = {};
    AbilityDescriptionType abilityDescriptionType{};
    std::optional<float> value = {}; // the strength, for effects whose level does not set it
};

// An effect that an ability may leave on its target, with its chance.
class UIAbilityEffectEntryComponent : public View {
public:
    void Initialize(const AbilityEffectPayload& payload);

private:
    Part<Image> _effectIcon{this, "effectIcon"};
    Part<Label> _effectNameText{this, "effectNameText"};
    Part<Label> _effectLevelText{this, "effectLevelText"};
    Part<Label> _effectChanceText{this, "effectChanceText"};
    Part<Label> _effectDescriptionText{this, "effectDescriptionText"};
};

} // namespace vettle
