#pragma once

#include "Platform/Values/Fix64.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct CharacteristicsData;
struct PowerConstants;

bool IsDotEffect(SkillEffectName effect); // damages its target turn by turn

// What remains of such damage when the target's immunity has taken its share. 1 for any other effect.
Fix64 GetDotResistMultiplier(SkillEffectName effect, const CharacteristicsData& target, const PowerConstants& power);

} // namespace vettle
