#pragma once

#include "Platform/Values/Fix64.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct CharacteristicsData;
struct PowerConstants;

// The immunity of `target` against an effect that damages it each turn. Empty for all other effects. `Target` is any
// type that has the three immunities.
template <class Target> std::optional<Fix64> FindDotImmunity(SkillEffectName effect, const Target& target) {
    switch (effect) {
    case SkillEffectName::Toxic: return target.toxicImmunity;
    case SkillEffectName::Burning: return target.burningImmunity;
    case SkillEffectName::Discharge: return target.dischargeImmunity;
    default: return std::nullopt;
    }
}

bool IsDotEffect(SkillEffectName effect); // true if the effect damages its target each turn

// The share of the effect's damage that remains after the target's immunity. 1 for effects without damage each turn.
Fix64 GetDotResistMultiplier(SkillEffectName effect, const CharacteristicsData& target, const PowerConstants& power);

} // namespace vettle
