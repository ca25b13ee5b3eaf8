#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct PrintTokenCaseReward : PlayerReward {
    int count = 0;

    static void Describe(Record<PrintTokenCaseReward>& record);
};

struct RandomBlueprintReward : PlayerReward {
    Rarity rarity{};
    ModuleType moduleType{};
    ElementType element{};
    int count = 0;

    static void Describe(Record<RandomBlueprintReward>& record);
};

} // namespace vettle
