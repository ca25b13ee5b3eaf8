#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/UnlockTutorialReward.h"

namespace vettle {

// Accepts blueprints of any rarity. Those of a rarity without a rate are spent and give no dust.
ActionOutcome ConvertBlueprintsToScrapDustAction::Execute(PlayerModel& player, bool commit) const {
    if (blueprintAmounts.IsEmpty()) return ActionResult::BlueprintNotAvailable;
    const SharedGameConfig& config = player.Config();
    for (const auto& [id, amount] : blueprintAmounts) {
        if (amount < 1) return ActionResult::BlueprintNotAvailable;
        if (!config.modulesConfig.ContainsKey(id)) return ActionResult::ModuleDoesntExist;
        if (!player.Inventory().IsBlueprintAvailable(id, amount)) return ActionResult::BlueprintNotAvailable;
    }
    if (!commit) return ActionResult::Success;

    for (const auto& [id, amount] : blueprintAmounts) {
        const int dust = BlueprintScrapDustFormula::GetScrapDustFor(config, config.modulesConfig[id].rarity, amount);
        const RewardSource source{.source = isAutoConversion ? "pp_exchange_auto" : "pp_exchange",
                                  .extraInfo = id.String(),
                                  .extraValue = amount};
        player.Inventory().SpendBlueprint(player, id, amount, source);
        if (dust >= 1) CurrencyReward(CurrenciesType::ScrapDust, dust).Consume(player, source);
    }
    return ActionResult::Success;
}

// Levels whose price is no longer in the table are not refunded.
static void AddRefund(OrderedMap<CurrenciesType, int>& totals, const ModuleSaveData& module,
                      const ModuleSharedData& config) {
    for (int level = 0; level < module.level && config.HasLevelUpPrice(level); ++level)
        for (const MetaResourcePrice& price : config.GetLevelUpPrice(level)) {
            const auto* currency = price.resource.As<CurrencyMetaResource>();
            if (!currency || price.amount <= 0) continue;
            int* total = totals.Find(currency->type);
            if (!total) total = &totals.Add(currency->type, 0);
            *total = WrappingAdd(*total, price.amount);
        }
}

List<Poly<PlayerReward>> GetModuleResetRefund(const PlayerModel& player, const List<ModuleTemplateId>& moduleIds) {
    OrderedMap<CurrenciesType, int> totals;
    std::set<std::string> counted; // an id that is listed twice is refunded once
    for (const ModuleTemplateId& id : moduleIds) {
        if (!counted.insert(id.String()).second) continue;
        const ModuleSaveData* const module = player.Inventory().FindModule(id);
        const ModuleSharedData* const config = player.Config().modulesConfig.Find(id);
        if (module && config) AddRefund(totals, *module, *config);
    }
    List<Poly<PlayerReward>> refund = Empty;
    for (const auto& [type, amount] : totals) refund.Add(CurrencyReward(type, amount));
    return refund;
}

ActionOutcome ResetModuleLevelsAction::Execute(PlayerModel& player, bool commit) const {
    if (moduleIds.IsEmpty()) return ActionResult::ModuleNotInInventory;
    const SharedGameConfig& config = player.Config();
    for (const ModuleTemplateId& id : moduleIds) {
        const ModuleSaveData* module = player.Inventory().FindModule(id);
        if (!module) return ActionResult::ModuleNotInInventory;
        if (!config.modulesConfig.ContainsKey(id)) return ActionResult::ModuleDoesntExist;
        if (module->level < 1) return ActionResult::ModuleLevelAlreadyDefault;
    }
    if (!commit) return ActionResult::Success;

    const List<Poly<PlayerReward>> refund = GetModuleResetRefund(player, moduleIds);
    for (const ModuleTemplateId& id : moduleIds) player.Inventory().FindModule(id)->level = 0;
    for (const Poly<PlayerReward>& reward : refund)
        reward->Consume(player, {.source = "pp_reset", .extraValue = moduleIds.Size()});
    player.Publish(ModuleLevelResetMessage{moduleIds});
    return ActionResult::Success;
}

ActionOutcome SetBlueprintAutoConvertAction::Execute(PlayerModel& player, bool commit) const {
    if (type == ModuleType::None) return ActionResult::InvalidModuleType;
    if (!BlueprintScrapDustFormula::CanAutoConvert(player.Config(), rarity))
        return ActionResult::BlueprintRarityNotAutoConvertible;
    if (commit) player.ProcessingPlant().SetAutoConvertEnabled(type, rarity, enabled);
    return ActionResult::Success;
}

ActionOutcome SetProcessingPlantHowToPlayVisitedAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.ProcessingPlant().isHowToPlayVisited = true;
    return ActionResult::Success;
}

ActionOutcome ClaimProcessingPlantUnlockRewardAction::Execute(PlayerModel& player, bool commit) const {
    return ClaimUnlockTutorialReward(player, commit, player.ProcessingPlant().isFeatureUnlockRewardGranted,
                                     "processing_plant");
}

void ConvertBlueprintsToScrapDustAction::Describe(Record<ConvertBlueprintsToScrapDustAction>& record) {
    record.Code(197);
    record.Member(1, "_blueprintAmounts", &ConvertBlueprintsToScrapDustAction::blueprintAmounts);
    record.Member(2, "_isAutoConversion", &ConvertBlueprintsToScrapDustAction::isAutoConversion);
}

void ResetModuleLevelsAction::Describe(Record<ResetModuleLevelsAction>& record) {
    record.Code(199);
    record.Member(1, "_moduleIds", &ResetModuleLevelsAction::moduleIds);
}

void SetBlueprintAutoConvertAction::Describe(Record<SetBlueprintAutoConvertAction>& record) {
    record.Code(202);
    record.Member(1, "_type", &SetBlueprintAutoConvertAction::type);
    record.Member(2, "_rarity", &SetBlueprintAutoConvertAction::rarity);
    record.Member(3, "_enabled", &SetBlueprintAutoConvertAction::enabled);
}

void SetProcessingPlantHowToPlayVisitedAction::Describe(Record<SetProcessingPlantHowToPlayVisitedAction>& record) {
    record.Code(191);
}

void ClaimProcessingPlantUnlockRewardAction::Describe(Record<ClaimProcessingPlantUnlockRewardAction>& record) {
    record.Code(535);
}

} // namespace vettle
