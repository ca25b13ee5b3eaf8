#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"

namespace vettle {

static auto MatchRule(ModuleType type, Rarity rarity) {
    return [=](const Owned<BlueprintAutoConvertRule>& rule) { return rule->type == type && rule->rarity == rarity; };
}

bool ProcessingPlantData::IsAutoConvertEnabled(ModuleType type, Rarity rarity) const {
    return std::ranges::any_of(autoConvertRules, MatchRule(type, rarity));
}

void ProcessingPlantData::SetAutoConvertEnabled(ModuleType type, Rarity rarity, bool isEnabled) {
    if (!isEnabled)
        autoConvertRules.RemoveIf(MatchRule(type, rarity));
    else if (!IsAutoConvertEnabled(type, rarity))
        autoConvertRules.Add(BlueprintAutoConvertRule{type, rarity});
}

bool BlueprintScrapDustFormula::CanAutoConvert(const SharedGameConfig& config, Rarity rarity) {
    const ProcessingPlantConfig* row = config.processingPlant.Find(rarity);
    return row && row->canAutoConvert;
}

int BlueprintScrapDustFormula::GetScrapDustFor(const SharedGameConfig& config, Rarity rarity, int blueprints) {
    const ProcessingPlantConfig* row = config.processingPlant.Find(rarity);
    if (!row || blueprints <= 0) return 0;
    const std::int64_t dust = std::int64_t{blueprints} * row->scrapDustPerBlueprint;
    return static_cast<int>(std::min<std::int64_t>(dust, std::numeric_limits<int>::max()));
}

int BlueprintScrapDustFormula::GetScrapDustFor(const SharedGameConfig& config,
                                               const OrderedMap<ModuleTemplateId, int>& blueprints) {
    int dust = 0;
    for (const auto& [id, amount] : blueprints) {
        const ModuleSharedData* module = config.modulesConfig.Find(id);
        dust = WrappingAdd(dust, GetScrapDustFor(config, module ? module->rarity : Rarity::Common, amount));
    }
    return dust;
}

ResolveResult BlueprintAutoConversion::TryResolve(const PlayerModel& player, const ModuleTemplateId& id, int amount,
                                                  Outcome& outcome) {
    outcome = {};
    if (amount <= 0 || id.IsNull()) return ResolveResult::InvalidRequest;
    const SharedGameConfig& config = player.Config();
    const ModuleSharedData* module = config.modulesConfig.Find(id);
    if (!module) return ResolveResult::ModuleNotFound;
    if (!BlueprintScrapDustFormula::CanAutoConvert(config, module->rarity)) return ResolveResult::RarityNotConvertible;
    const Owned<ProcessingPlantData>& plant = player.playerProgress->processingPlantData;
    if (!plant) return ResolveResult::ProcessingPlantDataMissing;
    if (!plant->isUnlocked) return ResolveResult::FeatureLocked;
    if (!plant->IsAutoConvertEnabled(module->type, module->rarity)) return ResolveResult::AutoConvertDisabled;
    const int dust = BlueprintScrapDustFormula::GetScrapDustFor(config, module->rarity, amount);
    if (dust < 1) return ResolveResult::NoScrapDustForRarity;
    outcome = {module->type, module->rarity, amount, dust};
    return ResolveResult::Success;
}

bool BlueprintAutoConversion::IsNotConvertedByDesign(ResolveResult result) {
    return result == ResolveResult::AutoConvertDisabled || result == ResolveResult::RarityNotConvertible ||
           result == ResolveResult::FeatureLocked;
}

void BlueprintAutoConvertRule::Describe(Record<BlueprintAutoConvertRule>& record) {
    record.Member(1, "Type", &BlueprintAutoConvertRule::type);
    record.Member(2, "Rarity", &BlueprintAutoConvertRule::rarity);
}

void ProcessingPlantData::Describe(Record<ProcessingPlantData>& record) {
    record.Member(1, "IsHowToPlayVisited", &ProcessingPlantData::isHowToPlayVisited);
    record.Member(2, "IsUnlocked", &ProcessingPlantData::isUnlocked);
    record.Member(3, "AutoConvertRules", &ProcessingPlantData::autoConvertRules);
    record.Member(4, "IsFeatureUnlockRewardGranted", &ProcessingPlantData::isFeatureUnlockRewardGranted);
}

} // namespace vettle
