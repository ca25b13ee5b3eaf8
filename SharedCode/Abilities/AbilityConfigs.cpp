#include "SharedCode/Abilities/AbilityConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/DataOutOfRange.h"

namespace vettle {

void AbilityConfig::Describe(Record<AbilityConfig>& record) {
    record.Member(1, "AbilityId", &AbilityConfig::abilityId);
    record.Member(2, "AbilityLevels", &AbilityConfig::abilityLevels);
    record.Member(3, "Target", &AbilityConfig::target);
    record.Member(4, "Cooldown", &AbilityConfig::cooldown);
    record.Member(5, "Energy", &AbilityConfig::energy);
    record.Member(6, "SkillType", &AbilityConfig::skillType);
    record.Member(7, "DamageType", &AbilityConfig::damageType);
    record.Member(8, "BaseParam", &AbilityConfig::baseParam);
    record.Member(9, "TargetBaseParam", &AbilityConfig::targetBaseParam);
    record.Member(10, "Effects", &AbilityConfig::effects);
    record.Key(&AbilityConfig::abilityId);
}

void AbilityLevelData::Describe(Record<AbilityLevelData>& record) {
    record.Member(1, "TypeValueMin", &AbilityLevelData::typeValueMin);
    record.Member(2, "TypeValueMax", &AbilityLevelData::typeValueMax);
    record.Member(3, "SplashValueMin", &AbilityLevelData::splashValueMin);
    record.Member(4, "SplashValueMax", &AbilityLevelData::splashValueMax);
    record.Member(5, "EffectRelativeValue", &AbilityLevelData::effectRelativeValue);
    record.Member(6, "EffectLevel", &AbilityLevelData::effectLevel);
}

void AbilityLevelsConfig::Describe(Record<AbilityLevelsConfig>& record) {
    record.Member(1, "AbilityId", &AbilityLevelsConfig::abilityId);
    record.Member(2, "AbilityLevelData", &AbilityLevelsConfig::abilityLevelData);
    record.Key(&AbilityLevelsConfig::abilityId);
}

const AbilityLevelData& AbilityLevelsConfig::GetDataForRank(int rank, int rankDelta) const {
    const int index = rank + rankDelta;
    if (index < 0 || index >= abilityLevelData.Size())
        throw RankOutOfRangeException(index, rankDelta, 0, abilityLevelData.Size(), "AbilityLevelsConfig");
    return *abilityLevelData[index];
}

void EffectConfig::Describe(Record<EffectConfig>& record) {
    record.Member(1, "EffectId", &EffectConfig::effectId);
    record.Member(2, "EffectName", &EffectConfig::effectName);
    record.Member(3, "Type", &EffectConfig::type);
    record.Member(4, "Duration", &EffectConfig::duration);
    record.Member(9, "TargetBaseParam", &EffectConfig::targetBaseParam);
    record.Member(10, "LevelValue", &EffectConfig::levelValue);
    record.Member(11, "TickTrigger", &EffectConfig::tickTrigger);
    record.Key(&EffectConfig::effectId);
}

} // namespace vettle
