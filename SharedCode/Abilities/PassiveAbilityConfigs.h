#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct AssetKeyId;

struct PassiveAbilityDefinition : Polymorphic {};
struct PassiveAbilityLevel : Polymorphic {};

struct PassiveAbilityConfig {
    PassiveAbilityId abilityId;
    Poly<PassiveAbilityDefinition> definition;
    Owned<AssetKeyId> staticDataAddressableKey;

    static void Describe(Record<PassiveAbilityConfig>& record);
};

struct BerserkLevel : PassiveAbilityLevel {
    Fix64 triggerHpPercent;
    Fix64 atkBonusPercent;
    int durationTurns = 0;
    int cooldownTurns = 0;

    static void Describe(Record<BerserkLevel>& record);
};

struct CataclysmLevel : PassiveAbilityLevel {
    Fix64 damageMinPercent;
    Fix64 damageMaxPercent;

    static void Describe(Record<CataclysmLevel>& record);
};

struct ResurgentLevel : PassiveAbilityLevel {
    Fix64 chancePercent;
    Fix64 reviveHpMinPercent;
    Fix64 reviveHpMaxPercent;

    static void Describe(Record<ResurgentLevel>& record);
};

template <class Level> struct PassiveAbilityDefinitionOf : PassiveAbilityDefinition {
    List<Owned<Level>> levels;

    static void Describe(Record<PassiveAbilityDefinitionOf>& record);
};
using BerserkPassiveAbilityDefinition = PassiveAbilityDefinitionOf<BerserkLevel>;
using CataclysmPassiveAbilityDefinition = PassiveAbilityDefinitionOf<CataclysmLevel>;
using ResurgentPassiveAbilityDefinition = PassiveAbilityDefinitionOf<ResurgentLevel>;

} // namespace vettle
