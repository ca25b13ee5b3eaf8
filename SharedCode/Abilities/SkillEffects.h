#pragma once

#include "Platform/Values/Fix64.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct CharacteristicsData;
struct PowerConstants;

bool IsDotEffect(SkillEffectName effect); // true if the effect damages its target each turn

// The share of the effect's damage that remains after the target's immunity. 1 for effects without damage each turn.
Fix64 GetDotResistMultiplier(SkillEffectName effect, const CharacteristicsData& target, const PowerConstants& power);

} // namespace vettle
