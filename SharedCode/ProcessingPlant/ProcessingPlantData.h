#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

VETTLE_NAMED_ENUM(ResolveResult, "BlueprintAutoConversion.ResolveResult", Success = 1, AutoConvertDisabled,
                  RarityNotConvertible, InvalidRequest, ModuleNotFound, ProcessingPlantDataMissing,
                  NoScrapDustForRarity, FeatureLocked);

struct PlayerModel;
class SharedGameConfig;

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

    bool IsAutoConvertEnabled(ModuleType type, Rarity rarity) const;
    void SetAutoConvertEnabled(ModuleType type, Rarity rarity, bool isEnabled);

    static void Describe(Record<ProcessingPlantData>& record);
};

namespace BlueprintScrapDustFormula {
bool CanAutoConvert(const SharedGameConfig& config, Rarity rarity);
int GetScrapDustFor(const SharedGameConfig& config, Rarity rarity, int blueprints); // 0 for a rarity without a rate
int GetScrapDustFor(const SharedGameConfig& config, const OrderedMap<ModuleTemplateId, int>& blueprints);
} // namespace BlueprintScrapDustFormula

// Decides by the player's rules whether new blueprints are converted to dust at once, and to how much.
namespace BlueprintAutoConversion {
struct Outcome {
    ModuleType type{};
    Rarity rarity{};
    int blueprintAmount = 0;
    int scrapDustAmount = 0;
};
ResolveResult TryResolve(const PlayerModel& player, const ModuleTemplateId& module, int amount, Outcome& outcome);
// Returns true if a setting or a locked feature prevents the conversion, and false for errors.
bool IsNotConvertedByDesign(ResolveResult result);
} // namespace BlueprintAutoConversion

} // namespace vettle
