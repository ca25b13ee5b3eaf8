#include "SharedCode/Abilities/SkillEffects.h"

#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

namespace {
struct DotEffect {
    SkillEffectName effect;
    int CharacteristicsData::* immunity;
};
constexpr std::array kDotEffects{
    DotEffect{SkillEffectName::Toxic, &CharacteristicsData::toxicImmunity},
    DotEffect{SkillEffectName::Burning, &CharacteristicsData::burningImmunity},
    DotEffect{SkillEffectName::Discharge, &CharacteristicsData::dischargeImmunity},
};

const DotEffect* FindDotEffect(SkillEffectName effect) {
    const auto found = std::ranges::find(kDotEffects, effect, &DotEffect::effect);
    return found == kDotEffects.end() ? nullptr : &*found;
}
} // namespace

bool IsDotEffect(SkillEffectName effect) { return FindDotEffect(effect); }

Fix64 GetDotResistMultiplier(SkillEffectName effect, const CharacteristicsData& target, const PowerConstants& power) {
    const DotEffect* dot = FindDotEffect(effect);
    return dot ? power.EffectResistMultiplier(std::max(0, target.*dot->immunity)) : Fix64(1);
}

} // namespace vettle
