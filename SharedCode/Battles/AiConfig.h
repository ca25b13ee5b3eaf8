#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix32.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct AiInitialWeightsList {
    SkillType skillType{};
    List<Fix32> weights;

    static void Describe(Record<AiInitialWeightsList>& record);
};

struct ElementComparisonParam {
    ElementComparisonResult comparisonResult{};
    Fix32 multiplier;

    static void Describe(Record<ElementComparisonParam>& record);
};

struct UnitsInPartyLeftParam {
    int unitsLeft = 0;
    Fix32 multiplier;

    static void Describe(Record<UnitsInPartyLeftParam>& record);
};

struct AiConfig {
    AiConfigId configId;
    List<Owned<AiInitialWeightsList>> initialWeights;
    List<Owned<UnitsInPartyLeftParam>> unitsInPartyLeftWeights;
    List<Owned<ElementComparisonParam>> elementComparisonWeights;
    Fix32 targetHpLeftAttackMultiplier;
    Fix32 targetHpLeftHealMultiplier;
    Fix32 splashAttackMultiplier;
    Fix32 splashHealMultiplier;
    Fix32 splashAttackKillsMultiplier;
    Fix32 attackRelevanceMultiplier;
    Fix32 healRelevanceMultiplier;
    Fix32 targetHpLeftAttackFocusParam;
    bool isDetailedTrackingEnabled = false;

    static void Describe(Record<AiConfig>& record);
};

} // namespace vettle
