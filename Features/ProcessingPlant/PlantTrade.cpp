#include "Features/ProcessingPlant/PlantTrade.h"

#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {
namespace {

// All blueprints can be converted; none is kept back.
PlantItems ListBlueprints(const PlayerModel& player) {
    PlantItems items;
    for (const auto& blueprint : player.Inventory().blueprints) {
        const ModuleTemplateId id(blueprint->templateId);
        const ModuleSharedData* const module = player.Config().modulesConfig.Find(id);
        if (module && blueprint->count > 0)
            items.push_back({.id = id, .type = module->type, .rarity = module->rarity, .amount = blueprint->count});
    }
    return items;
}

PlantItems ListModules(const PlayerModel& player) {
    PlantItems items;
    for (const auto& module : player.Inventory().modules)
        if (module->level > 0)
            items.push_back({.id = module->TemplateId(),
                             .type = module->Type(),
                             .rarity = module->sharedData->rarity,
                             .level = module->level,
                             .isUsed = Services().robots.IsModuleUsedRobot(module->TemplateId())});
    return items;
}

List<Poly<PlayerReward>> GetDustFor(const PlayerModel& player, const PlantSelection& selection) {
    return {CurrencyReward(CurrenciesType::ScrapDust,
                           BlueprintScrapDustFormula::GetScrapDustFor(player.Config(), selection))};
}

// The highest level first.
List<ModuleTemplateId> SortedModuleIds(const PlantSelection& selection) {
    PlantItems modules = ListModules(Services().backend.Player());
    OrderBy(modules, &PlantItem::level, ItemsSortDirection::Descending);
    List<ModuleTemplateId> ids = Empty;
    for (const PlantItem& module : modules)
        if (selection.Contains(module.id)) ids.Add(module.id);
    return ids;
}

RewardItemViewBase& CreateBlueprintCell(const PlantItem& item, Node& parent) {
    auto& cell = Build<RewardItemView>(parent, "blueprint");
    cell.Show(Poly<PlayerReward>(BlueprintReward(item.id, item.amount)));
    return cell;
}

RewardItemViewBase& CreateModuleCell(const PlantItem& item, Node& parent) {
    auto& card = Build<ModuleCardItemView>(parent, "module");
    card.Show(Services().modules.GetModuleContainerByTemplateId(item.id));
    card.SetPowerByBasePower();
    card.UpdateState();
    return card;
}

constexpr std::array kTrades{
    PlantTrade{.kind = PlantTradeKind::Blueprints,
               .criteria = {ItemsSortCriterion::Amount, ItemsSortCriterion::Rarity},
               .sheet = "floor-plan",
               .hasAmounts = true,
               .screen = "processing_plant_blueprints",
               .confirmScreen = "processing_plant_exchange_confirm",
               .confirmTitle = "feature_processing_plant_confirm_exchange",
               .confirmButton = "feature_processing_plant_btn_exchange",
               .list = ListBlueprints,
               .worth = GetDustFor,
               .action = [](const PlantSelection& selection) -> Poly<PlayerActionRoot> {
                   return ConvertBlueprintsToScrapDustAction(selection, false);
               },
               .createCell = CreateBlueprintCell,
               .mark =
                   [](RewardItemViewBase& cell, int selected) {
                       auto& blueprint = static_cast<RewardItemView&>(cell);
                       blueprint.SetSelectedState(selected > 0);
                       blueprint.SetSelectedAmount(selected);
                   }},
    PlantTrade{.kind = PlantTradeKind::Modules,
               .criteria = {ItemsSortCriterion::Level, ItemsSortCriterion::Rarity},
               .sheet = "cog",
               .screen = "processing_plant_modules",
               .confirmScreen = "processing_plant_reset_confirm",
               .confirmTitle = "feature_processing_plant_confirm_reset",
               .confirmButton = "feature_processing_plant_btn_reset",
               .list = ListModules,
               .worth =
                   [](const PlayerModel& player, const PlantSelection& selection) {
                       return GetModuleResetRefund(player, SortedModuleIds(selection));
                   },
               .action = [](const PlantSelection& selection) -> Poly<PlayerActionRoot> {
                   return ResetModuleLevelsAction(SortedModuleIds(selection));
               },
               .createCell = CreateModuleCell,
               .mark = [](RewardItemViewBase& cell,
                          int selected) { static_cast<ModuleCardItemView&>(cell).SetSelectedState(selected > 0); }}};

} // namespace

const PlantTrade& TradeOf(PlantTradeKind kind) { return kTrades.at(static_cast<std::size_t>(kind)); }

void SortForPlant(PlantItems& items, ItemsSortMode mode) {
    const auto size = [](const PlantItem& item) { return std::pair(item.level, item.amount); };
    if (mode.criterion == ItemsSortCriterion::Rarity) {
        OrderBy(items, size, ItemsSortDirection::Descending);
        OrderBy(items, &PlantItem::rarity, mode.direction);
    } else {
        OrderBy(items, &PlantItem::rarity, ItemsSortDirection::Descending);
        OrderBy(items, size, mode.direction);
    }
    OrderBy(items, &PlantItem::isUsed, ItemsSortDirection::Ascending);
}

bool HasAnyAutoConvertRule(const PlayerModel& player) {
    return std::ranges::any_of(player.ProcessingPlant().autoConvertRules, [&](const auto& rule) {
        return BlueprintScrapDustFormula::CanAutoConvert(player.Config(), rule->rarity);
    });
}

} // namespace vettle
