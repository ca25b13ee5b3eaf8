// What all battles look like. Plain defaults stand for what nobody has drawn.
#pragma once

#include "Services/StaticData/AbilityData.h"

namespace vettle {

struct PassiveAbilityConfig;
struct PassiveAbilityStaticData;
struct SkillEffect;

const BattleEffectStaticData& GetBattleEffect();
const PopUpsStaticData& GetPopUps();
const SkillEffectStaticData* FindLook(const SkillEffect& effect); // null: none
const PassiveAbilityStaticData* FindLook(const PassiveAbilityConfig& ability);
void PlayIfAny(const AudioContainer& sound);

} // namespace vettle
