#include "SharedCode/Modules/ModuleActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Tasks/TaskConversions.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

ActionOutcome CreateModuleAction::Execute(PlayerModel& player, bool commit) const {
    const ModuleSharedData* module = player.Config().modulesConfig.Find(_templateId);
    if (!module) return ActionResult::ModuleDoesntExist;
    // No robot could use such a module.
    if (_level < 0 || _level > module->GetMaxLevel()) return PlatformResult::UnknownError;
    if (commit) player.Inventory().AddModule(player, _templateId, _level, EmptyRewardSource);
    return ActionResult::Success;
}

ActionOutcome DeleteModulesAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.Inventory().RemoveModules(_moduleIds);
    return ActionResult::Success;
}

ActionOutcome DeleteModulesCheatAction::Execute(PlayerModel& player, bool commit) const {
    return DeleteModulesAction(_moduleIds).Execute(player, commit);
}

ActionOutcome LevelUpModuleAction::Execute(PlayerModel& player, bool commit) const {
    ModuleSaveData* module = player.Inventory().FindModule(_moduleId);
    if (!module) return ActionResult::ModuleNotInInventory;
    const ModuleSharedData* config = player.Config().modulesConfig.Find(_moduleId);
    if (!config) return ActionResult::ModuleDoesntExist;
    if (!config->HasLevelUpPrice(module->level)) return ActionResult::UnknownError; // the module has its highest level
    const std::vector<MetaResourcePrice> prices = config->GetLevelUpPrice(module->level);
    for (const MetaResourcePrice& price : prices)
        if (!price.IsEnough(player)) return ActionResult::NotEnoughResources;
    if (!commit) return ActionResult::Success;

    ++module->level;
    const RewardSource source = ModuleUpgradeRewardSource(ModuleUpgradeKind::LevelUp, *module);
    for (const MetaResourcePrice& price : prices)
        if (price.amount > 0) price.TrySpend(player, source);
    player.PublishTaskUpdateData(ModuleLevelUpgraded{ToTask(config->type), ToTask(config->rarity), module->level});
    player.Publish(ModuleLevelUpMessage{_moduleId});
    return ActionResult::Success;
}

ActionOutcome RankUpModuleAction::Execute(PlayerModel& player, bool commit) const {
    InventoryData& inventory = player.Inventory();
    ModuleSaveData* module = inventory.FindModule(_moduleId);
    if (!module) return ActionResult::ModuleNotInInventory;
    const ModuleSharedData* config = player.Config().modulesConfig.Find(_moduleId);
    if (!config) return ActionResult::ModuleDoesntExist;
    const ModuleRankConfig* ranks = player.Config().moduleRanks.Find(_moduleId);
    if (!ranks || module->rank >= ranks->rankData.Size() - 1) return ActionResult::ModuleNewRankNotValid;
    for (const auto& blueprint : _blueprints) {
        const bool isKnown = blueprint && player.Config().modulesConfig.ContainsKey(blueprint->templateId);
        if (!isKnown || blueprint->count < 0 || !inventory.IsBlueprintAvailable(*blueprint))
            return ActionResult::BlueprintNotAvailable;
    }
    if (!commit) return ActionResult::Success;

    ++module->rank;
    const RewardSource source = ModuleUpgradeRewardSource(ModuleUpgradeKind::RankUp, *module);
    for (const auto& blueprint : _blueprints)
        inventory.SpendBlueprint(player, blueprint->templateId, blueprint->count, source);
    player.PublishTaskUpdateData(ModuleRankUpgraded{ToTask(config->type), ToTask(config->rarity), module->rank});
    ReportTransaction(player,
                      {.itemId = _moduleId.AsText(),
                       .category = ItemCategory::Module,
                       .amount = 1,
                       .balance = 1,
                       .rarity = config->rarity,
                       .rank = module->DisplayRank()},
                      {.source = source.source});
    player.Publish(ModuleRankUpMessage{_moduleId});
    return ActionResult::Success;
}

ActionOutcome SetAllModuleLevelsCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    List<ModuleTemplateId> changed = Empty;
    for (auto& module : player.Inventory().modules) {
        const int level = std::clamp(_targetLevel, 0, module->sharedData->GetMaxLevel());
        if (std::exchange(module->level, level) != level) changed.Add(module->TemplateId());
    }
    if (!changed.IsEmpty()) player.Publish(ModuleLevelResetMessage{changed});
    return ActionResult::Success;
}

void CreateModuleAction::Describe(Record<CreateModuleAction>& record) {
    record.Code(119);
    record.Member(1, "_templateId", &CreateModuleAction::_templateId);
    record.Member(2, "_level", &CreateModuleAction::_level);
    record.Member(3, "_analyticsItemType", &CreateModuleAction::_analyticsItemType);
}

void DeleteModulesAction::Describe(Record<DeleteModulesAction>& record) {
    record.Code(118);
    record.Member(1, "_moduleId", &DeleteModulesAction::_moduleIds);
}

void LevelUpModuleAction::Describe(Record<LevelUpModuleAction>& record) {
    record.Code(120);
    record.Member(1, "_moduleId", &LevelUpModuleAction::_moduleId);
}

void RankUpModuleAction::Describe(Record<RankUpModuleAction>& record) {
    record.Code(117);
    record.Member(1, "_moduleId", &RankUpModuleAction::_moduleId);
    record.Member(2, "_blueprints", &RankUpModuleAction::_blueprints);
}

void DeleteModulesCheatAction::Describe(Record<DeleteModulesCheatAction>& record) {
    record.Code(181);
    record.Member(1, "_moduleId", &DeleteModulesCheatAction::_moduleIds);
}

void SetAllModuleLevelsCheatAction::Describe(Record<SetAllModuleLevelsCheatAction>& record) {
    record.Code(198);
    record.Member(1, "_targetLevel", &SetAllModuleLevelsCheatAction::_targetLevel);
}

} // namespace vettle
