#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"

namespace vettle {
namespace {

void CheckEffects(const AbilityConfig& ability, const AbilityLevelsConfig& levels, int index) {
    const List<int>& effectLevels = levels.abilityLevelData[index]->effectLevel;
    if (ability.effects.Size() > effectLevels.Size())
        Fail(Format("Ability: {0} have more effects: {1} ", ability.abilityId, ability.effects.Size()) +
             Format("then configured in levels: {0}, for level index: {1}", effectLevels.Size(), index));
    for (int i = 0; i < ability.effects.Size(); ++i) {
        const ConfigRef<EffectConfig>& effect = ability.effects[i];
        if (!effect)
            Fail(Format("Ability: {0} have null effect in index: {1}, ", ability.abilityId, i) +
                 "move effect from higher indexes to lower to avoid empty gaps which leads to empty effects");
        if (effectLevels[i] >= effect->levelValue.Size())
            Fail(Format("AbilityLevel: {0} has invalid effect level index: {1}, ", levels.abilityId, effectLevels[i]) +
                 Format("maximum available index for effect: {0} is: {1}", effect->effectId,
                        effect->levelValue.Size() - 1));
    }
}

// For an ability with fixed values instead of relative ones.
void CheckValueRange(const AbilityConfig& ability, int index, const char* name, Fix32 min, Fix32 max) {
    if (min < Fix32()) Fail("Ability {0} level {1} has {2}Min < 0", ability.abilityId, index, name);
    if (max <= Fix32()) Fail("Ability {0} level {1} has {2}Max <= 0", ability.abilityId, index, name);
}

void CheckLevel(const AbilityConfig& ability, const AbilityLevelsConfig& levels, int index) {
    const AbilityLevelData& level = *levels.abilityLevelData[index];
    const bool isRelative = level.effectRelativeValue[0] > Fix32() || level.effectRelativeValue[1] > Fix32();
    if (!isRelative && ability.target == TargetType::Single)
        return CheckValueRange(ability, index, "TypeValue", level.typeValueMin, level.typeValueMax);
    if (!isRelative && ability.target == TargetType::AOE)
        CheckValueRange(ability, index, "SplashValue", level.splashValueMin, level.splashValueMax);
    CheckEffects(ability, levels, index);
}

bool IsOneOf(const Text& type, std::initializer_list<std::string_view> names) { // ignores upper and lower case
    std::string lower = type.String();
    std::ranges::transform(lower, lower.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return HasItem(names, lower);
}

} // namespace

void ValidateAbilitiesValues(const SharedGameConfig& config) {
    CheckEach(config.abilitiesConfig, [&](const AbilityConfig& ability) {
        const AbilityLevelsConfig* levels = config.abilityLevels.Find(ability.abilityId);
        if (!levels) Fail("Ability {0} has no abilityLevels defined", ability.abilityId);
        for (int i = 0; i < levels->abilityLevelData.Size(); ++i) CheckLevel(ability, *levels, i);
    });
}

void ValidateAbilitiesEffectsType(const SharedGameConfig& config) {
    CheckEach(config.abilitiesConfig, [&](const AbilityConfig& ability) {
        for (const ConfigRef<EffectConfig>& reference : ability.effects) {
            const EffectId id(reference.Key());
            const EffectConfig* effect = config.effects.Find(id);
            if (!effect) Fail("Ability {0} has unknown EffectId: {1}", ability.abilityId, id);
            if (ability.skillType == SkillType::Attack && IsOneOf(effect->type, {"buff"}))
                Fail("Ability {0} has SkillType == Attack but includes effect {1} with invalid Type = {2}",
                     ability.abilityId, id, effect->type);
            if (ability.skillType == SkillType::Heal && IsOneOf(effect->type, {"debuff", "control"}))
                Fail("Ability {0} has SkillType == Heal but includes effect {1} with Type = {2}", ability.abilityId, id,
                     effect->type);
        }
    });
}

void ValidateEffects(const SharedGameConfig& config) {
    CheckEach(config.effects, [](const EffectConfig& effect) {
        if (effect.levelValue.Size() > GameConfig::EffectLevels)
            Fail(Format("Effect {0} has level amount: {1}, while limit is: {2}, ", effect.effectId,
                        effect.levelValue.Size(), GameConfig::EffectLevels) +
                 "client has specific visual per level");
    });
}

void ValidatePassiveAbilities(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "PassiveAbilitiesConfig");
    for (const PassiveAbilityConfig& ability : config.passiveAbilitiesConfig)
        if (IsAbsentOrEmpty(ability.staticDataAddressableKey))
            report.Error(ability.abilityId, "StaticDataAddressableKey",
                         "StaticDataAddressableKey is empty - configure static data");
}

} // namespace vettle
