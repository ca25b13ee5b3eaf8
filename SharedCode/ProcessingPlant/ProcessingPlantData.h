#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

VETTLE_NAMED_ENUM(ResolveResult, "BlueprintAutoConversion.ResolveResult", Success = 1, AutoConvertDisabled,
                  RarityNotConvertible, InvalidRequest, ModuleNotFound, ProcessingPlantDataMissing,
                  NoScrapDustForRarity, FeatureLocked);

struct BlueprintAutoConvertRule {
    ModuleType type{};
    Rarity rarity{};

    static void Describe(Record<BlueprintAutoConvertRule>& record);
};

struct ProcessingPlantData {
    bool isHowToPlayVisited = false;
    bool isUnlocked = false;
    List<Owned<BlueprintAutoConvertRule>> autoConvertRules = Empty;
    bool isFeatureUnlockRewardGranted = false;

    static void Describe(Record<ProcessingPlantData>& record);
};

} // namespace vettle
