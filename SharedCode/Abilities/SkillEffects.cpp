#include "SharedCode/Abilities/SkillEffects.h"

#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

bool IsDotEffect(SkillEffectName effect) { return FindDotImmunity(effect, CharacteristicsData()).has_value(); }

Fix64 GetDotResistMultiplier(SkillEffectName effect, const CharacteristicsData& target, const PowerConstants& power) {
    const std::optional<Fix64> immunity = FindDotImmunity(effect, target);
    return immunity ? power.EffectResistMultiplier(std::max(Fix64(0), *immunity)) : Fix64(1);
}

} // namespace vettle
