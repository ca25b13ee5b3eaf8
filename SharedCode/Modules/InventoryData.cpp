#include "SharedCode/Modules/InventoryData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tasks/TaskConversions.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {
namespace {

// Returns the `Owned` object, because messages keep a reference to it.
template <class Stacks> auto* FindStack(Stacks& stacks, const ModuleTemplateId& templateId) {
    const auto found =
        std::ranges::find_if(stacks, [&](const auto& stack) { return stack->templateId == templateId.AsText(); });
    return found == stacks.end() ? nullptr : &*found;
}

void PublishBlueprintChange(PlayerModel& player, const Owned<BlueprintSaveData>& stack, Rarity rarity, int change,
                            const RewardSource& source) {
    ReportTransaction(player,
                      {.itemId = stack->templateId,
                       .category = ItemCategory::Blueprint,
                       .amount = change,
                       .balance = stack->count,
                       .rarity = rarity},
                      source);
    player.Publish(BlueprintUpdateMessage{stack});
}

} // namespace

const ModuleSaveData* InventoryData::FindModule(const ModuleTemplateId& templateId) const {
    const auto found =
        std::ranges::find_if(modules, [&](const auto& each) { return each->TemplateId() == templateId; });
    return found == modules.end() ? nullptr : &**found;
}
ModuleSaveData* InventoryData::FindModule(const ModuleTemplateId& templateId) {
    return const_cast<ModuleSaveData*>(std::as_const(*this).FindModule(templateId));
}

int InventoryData::RemoveModules(const List<ModuleTemplateId>& templateIds) {
    return modules.RemoveIf([&](const auto& module) { return templateIds.Contains(module->TemplateId()); });
}

const BlueprintSaveData* InventoryData::FindBlueprint(const ModuleTemplateId& templateId) const {
    const auto* stack = FindStack(blueprints, templateId);
    return stack ? &**stack : nullptr;
}

bool InventoryData::IsBlueprintAvailable(const ModuleTemplateId& templateId, int amount) const {
    const BlueprintSaveData* stack = FindBlueprint(templateId);
    return stack && stack->count >= amount;
}
bool InventoryData::IsBlueprintAvailable(const BlueprintSaveData& blueprint) const {
    return IsBlueprintAvailable(blueprint.templateId, blueprint.count);
}

void InventoryData::AddModule(PlayerModel& player, const ModuleTemplateId& templateId, int level,
                              const RewardSource& source) {
    const ModuleSharedData& config = player.Config().modulesConfig[templateId];
    const Ref<const ModuleSaveData> module = modules.Add(ModuleSaveData{.level = level, .sharedData = &config});
    player.PublishTaskUpdateData(NewModuleUnlocked{ToTask(config.type), ToTask(config.rarity)});
    ReportTransaction(player,
                      {.itemId = templateId.AsText(),
                       .category = ItemCategory::Module,
                       .amount = 1,
                       .balance = 1,
                       .rarity = config.rarity,
                       .rank = module->DisplayRank()},
                      source);
    player.Publish(ModuleCreatedMessage{module});
}

int InventoryData::AddBlueprint(PlayerModel& player, const ModuleTemplateId& templateId, int count,
                                const RewardSource& source) {
    if (!IsModuleUnlocked(templateId)) {
        AddModule(player, templateId, 0, source);
        if (count <= 1) return 0;
        --count;
    }
    if (count < 1) return 0;
    IncrementBlueprint(player, templateId, count, source);
    return count;
}

void InventoryData::IncrementBlueprint(PlayerModel& player, const ModuleTemplateId& templateId, int count,
                                       const RewardSource& source) {
    const Rarity rarity = player.Config().modulesConfig[templateId].rarity;
    auto* stack = FindStack(blueprints, templateId);
    if (!stack) stack = &blueprints.Add(BlueprintSaveData{templateId.AsText()});
    (*stack)->count = WrappingAdd((*stack)->count, count);
    PublishBlueprintChange(player, *stack, rarity, count, source);
}

void InventoryData::SpendBlueprint(PlayerModel& player, const ModuleTemplateId& templateId, int amount,
                                   const RewardSource& source) {
    auto* stack = FindStack(blueprints, templateId);
    if (!stack) return;
    const Rarity rarity = player.Config().modulesConfig[templateId].rarity;
    (*stack)->count = std::max(0, (*stack)->count - amount);
    PublishBlueprintChange(player, *stack, rarity, -amount, source);
}

void BlueprintSaveData::Describe(Record<BlueprintSaveData>& record) {
    record.Member(1, "templateId", &BlueprintSaveData::templateId);
    record.Member(2, "count", &BlueprintSaveData::count);
}

void InventoryData::Describe(Record<InventoryData>& record) {
    record.Member(1, "modules", &InventoryData::modules);
    record.Member(3, "blueprints", &InventoryData::blueprints);
}

void DiscoveredModuleData::Describe(Record<DiscoveredModuleData>& record) {
    record.Member(1, "templateId", &DiscoveredModuleData::templateId);
    record.Member(2, "rank", &DiscoveredModuleData::rank);
}

} // namespace vettle
