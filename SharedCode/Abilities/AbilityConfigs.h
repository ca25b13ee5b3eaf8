#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/Fix32.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct AbilityLevelsConfig;
struct EffectConfig;

VETTLE_ENUM(EffectTickTrigger, TurnStart = 0, TurnEnd);

struct AbilityConfig {
    AbilityId abilityId;
    ConfigRef<AbilityLevelsConfig> abilityLevels;
    TargetType target{};
    int cooldown = 0;
    int energy = 0;
    SkillType skillType{};
    Text damageType;
    Text baseParam;
    Text targetBaseParam;
    List<ConfigRef<EffectConfig>> effects;

    static void Describe(Record<AbilityConfig>& record);
};

struct AbilityLevelData {
    Fix32 typeValueMin;
    Fix32 typeValueMax;
    Fix32 splashValueMin;
    Fix32 splashValueMax;
    List<Fix32> effectRelativeValue;
    List<int> effectLevel;

    static void Describe(Record<AbilityLevelData>& record);
};

struct AbilityLevelsConfig {
    AbilityId abilityId;
    List<Owned<AbilityLevelData>> abilityLevelData; // indexed by the module's rank

    // The delta is added to the rank. Previews use it.
    const AbilityLevelData& GetDataForRank(int rank, int rankDelta) const;
    static void Describe(Record<AbilityLevelsConfig>& record);
};

struct EffectConfig {
    EffectId effectId;
    SkillEffectName effectName{};
    Text type;
    int duration = 0;
    TargetBaseParam targetBaseParam{};
    List<Fix32> levelValue;
    EffectTickTrigger tickTrigger{};

    static void Describe(Record<EffectConfig>& record);
};

} // namespace vettle
