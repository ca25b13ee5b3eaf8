// Looks and sounds that all battles share. If a resource is missing, plain defaults are used.
#pragma once

#include "Services/StaticData/AbilityData.h"

namespace vettle {

struct PassiveAbilityConfig;
struct PassiveAbilityStaticData;
struct SkillEffect;

const BattleEffectStaticData& GetBattleEffect();
const PopUpsStaticData& GetPopUps();
const SkillEffectStaticData* FindLook(const SkillEffect& effect); // null: it has no look
const PassiveAbilityStaticData* FindLook(const PassiveAbilityConfig& ability);
void PlaySoundIfSet(const AudioContainer& sound);

} // namespace vettle
