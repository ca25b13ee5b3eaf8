#include "Services/Robots/ModuleService.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/Incidents.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerIncidents.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"

namespace vettle {

using Container = std::shared_ptr<const ModuleContainer>;

static auto HasId(const ModuleTemplateId& templateId) {
    return [&](const Container& module) { return module && module->TemplateId() == templateId; };
}

ModuleService::ModuleService(ProgressionEventHub& hub, BackendClient& backend)
    : _hub(hub), _backend(backend), _rankedUp(hub.Listen<&ModuleService::OnModuleRankUp>(*this)),
      _levelledUp(hub.Listen<&ModuleService::OnModuleLevelUp>(*this)),
      _levelsReset(hub.Listen<&ModuleService::OnModuleLevelReset>(*this)),
      _created(hub.Listen<&ModuleService::OnModuleCreated>(*this)) {}

void ModuleService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<ModulesResourceProvider>();
    ReloadFromModel();
}

void ModuleService::Release() {
    _resources = nullptr;
    _obtained.clear();
}

void ModuleService::RefreshModulesSharedData() {
    const PlayerModel& player = _backend.Player();
    std::vector<std::shared_ptr<ModuleContainer>> before = std::exchange(_obtained, {});
    for (const Owned<ModuleSaveData>& module : player.Inventory().modules) {
        const auto known = std::ranges::find_if(before, HasId(module->TemplateId()));
        if (known == before.end()) {
            _obtained.push_back(MakeContainer(module));
        } else {
            _obtained.push_back(std::exchange(*known, nullptr));
            _obtained.back()->UpdateSubmodel(module, player.Config());
        }
    }
    for (const auto& lost : before) {
        if (!lost) continue;
        ModuleDataNotFoundPlayerIncident incident;
        incident.moduleId = lost->TemplateId().AsText();
        ReportIncident(_hub, incident);
    }
}

void ModuleService::ReloadFromModel() {
    _obtained.clear();
    RefreshModulesSharedData();
}

std::shared_ptr<ModuleContainer> ModuleService::MakeContainer(Ref<const ModuleSaveData> module) const {
    const ModuleStaticData* const staticData = GetModuleStaticDataBySharedData(*module->sharedData);
    return std::make_shared<ModuleContainer>(std::move(module), _backend.Player().Config(), staticData);
}

Container ModuleService::GetModuleContainerByTemplateId(const ModuleTemplateId& templateId) const {
    const auto owned = std::ranges::find_if(_obtained, HasId(templateId));
    return owned == _obtained.end() ? MakeNewModule(templateId) : *owned;
}

Container ModuleService::MakeNewModule(const ModuleTemplateId& templateId) const {
    const ModuleSharedData* const config = _backend.Player().Config().modulesConfig.Find(templateId);
    return config ? MakeContainer(Owned<ModuleSaveData>(ModuleSaveData{.sharedData = config})) : nullptr;
}

const ModuleStaticData* ModuleService::GetModuleStaticDataBySharedData(const ModuleSharedData& module) const {
    return _resources ? _resources->GetModuleStaticData(module.templateId) : nullptr;
}

OrderedMap<ModuleType, Text> ModuleService::GetSkeletonDefaultModulesSkins(const ModuleSharedData& skeleton) const {
    OrderedMap<ModuleType, Text> skins;
    if (!skeleton.defaultModules) {
        Log(LogLevel::Exception, Format("Failed to get skeleton default modules skins for module: {0}, "
                                        "DefaultModules is null",
                                        skeleton.templateId));
        return skins;
    }
    for (const ConfigRef<ModuleSharedData>& module : skeleton.defaultModules->Modules())
        if (const ModuleStaticData* const look = GetModuleStaticDataBySharedData(*module))
            skins[module->type] = look->skin;
    return skins;
}

ModuleContainers ModuleService::GetObtainedModuleContainersByType(ModuleType type) const {
    ModuleContainers found;
    std::ranges::copy_if(_obtained, std::back_inserter(found),
                         [&](const Container& module) { return module->Type() == type; });
    return found;
}

bool ModuleService::IsModuleUsedByOtherRobot(const ModuleTemplateId& templateId, const Text& robotId) const {
    return std::ranges::any_of(_backend.Player().Robots().robots, [&](const Owned<RobotSaveData>& robot) {
        return robot->id != robotId && robot->IsModuleAttached(templateId);
    });
}

ModuleAccessState ModuleService::GetModuleAccessState(const RobotContainer& robot, ModuleType type) const {
    if (robot.GetModuleOrSkeleton(type)) return ModuleAccessState::Equipped;
    return GetObtainedModuleContainersByType(type).empty() ? ModuleAccessState::NotAvailable
                                                           : ModuleAccessState::NotEquipped;
}

bool ModuleService::IsMaxModulePower(ModuleType type, int power) const {
    const ModuleContainers modules = GetObtainedModuleContainersByType(type);
    return !modules.empty() &&
           std::ranges::all_of(modules, [&](const Container& module) { return module->GetTotalPower() <= power; });
}

ActionOutcome ModuleService::TryCreateModule(const ModuleTemplateId& templateId) {
    if (_backend.Player().Inventory().IsModuleUnlocked(templateId)) return ActionResult::UnknownError;
    return _backend.ExecuteAction(CreateModuleAction(templateId, 0));
}

ActionOutcome ModuleService::TryUpgradeModuleLevel(const ModuleContainer& module) {
    // The action does not check the level limit of the module's rank.
    if (IsModuleMaxLevelReached(module, false)) return ActionResult::UnknownError;
    return _backend.ExecuteAction(LevelUpModuleAction(module.TemplateId()));
}

ActionOutcome ModuleService::TryRankUpModule(const ModuleTemplateId& templateId,
                                             std::vector<BlueprintSaveData> occupiedBlueprints) {
    List<Owned<BlueprintSaveData>> blueprints = Empty;
    for (BlueprintSaveData& blueprint : occupiedBlueprints) blueprints.Add(std::move(blueprint));
    return _backend.ExecuteAction(RankUpModuleAction(templateId, std::move(blueprints)));
}

const RankRarityConfig* ModuleService::GetRankRarityConfig(const ModuleContainer& module, int rankDelta) const {
    return module.Config().ranksRarity.Find({module.SharedData().rarity, module.GetRank() + rankDelta});
}

int ModuleService::GetModuleLevelLimit(const ModuleContainer& module, int rankDelta) const {
    const RankRarityConfig* const rank = GetRankRarityConfig(module, rankDelta);
    return rank ? std::min(rank->levelLimit, module.SharedData().GetMaxLevel()) : 0;
}

bool ModuleService::IsMaxRankReached(const ModuleContainer& module) const {
    const ConfigRef<AbilityConfig>& ability = module.SharedData().initialAbility;
    if (ability && module.GetRank() + 1 >= ability->abilityLevels->abilityLevelData.Size()) return true;
    return !GetRankRarityConfig(module, 1);
}

bool ModuleService::IsModuleMaxLevelReached(const ModuleContainer& module, bool isAbsoluteMax) const {
    if (isAbsoluteMax && !IsMaxRankReached(module)) return false;
    return module.GetLevelIndex() >= GetModuleLevelLimit(module);
}

bool ModuleService::IsEnoughResourcesToLevelUpModule(const ModuleContainer& module,
                                                     std::vector<MetaResourcePrice>* insufficientPrices) const {
    if (!module.SharedData().HasLevelUpPrice(module.GetLevelIndex())) return false;
    bool isEnough = true;
    for (const MetaResourcePrice& price : module.GetLevelUpPrice()) {
        if (price.IsEnough(_backend.Player())) continue;
        isEnough = false;
        if (insufficientPrices) insufficientPrices->push_back(price);
    }
    return isEnough;
}

int ModuleService::GetBlueprintsCount(const ModuleTemplateId& templateId) const {
    const BlueprintSaveData* const blueprint = _backend.Player().Inventory().FindBlueprint(templateId);
    return blueprint ? blueprint->count : 0;
}

std::vector<BlueprintSaveData> ModuleService::GetBlueprintsForRecipe(const ModuleContainer& module,
                                                                     const RecipeCondition& condition) const {
    const InventoryData& inventory = _backend.Player().Inventory();
    const ModuleSharedData& wanted = module.SharedData();
    const auto fits = [&](const BlueprintSaveData& blueprint) {
        const bool isOwn = blueprint.templateId == wanted.templateId.AsText();
        if (condition.type == RecipeConditionType::SameModule) return isOwn;
        const ModuleSaveData* const other = isOwn ? nullptr : inventory.FindModule(blueprint.templateId);
        return other && other->sharedData->rarity == condition.rarity && other->Type() == wanted.type &&
               (condition.type == RecipeConditionType::RarityType || other->sharedData->element == wanted.element);
    };
    std::vector<BlueprintSaveData> found;
    for (const Owned<BlueprintSaveData>& blueprint : inventory.blueprints)
        if (blueprint->count >= condition.amount && fits(*blueprint)) found.push_back(*blueprint);
    return found;
}

bool ModuleService::IsEnoughBlueprintsToRankUp(const ModuleContainer& module) const {
    const RankRarityConfig* const rank = GetRankRarityConfig(module);
    return rank && !IsMaxRankReached(module) &&
           std::ranges::all_of(rank->recipeCondition, [&](const Owned<RecipeCondition>& condition) {
               return !GetBlueprintsForRecipe(module, *condition).empty();
           });
}

void ModuleService::OnModuleCreated(const ModuleCreatedMessage& message) {
    _obtained.push_back(MakeContainer(message.saveData));
    onModuleLoaded.Raise(message.saveData->TemplateId());
}
void ModuleService::OnModuleLevelUp(const ModuleLevelUpMessage& message) {
    onModuleLevelUp.Raise(GetModuleContainerByTemplateId(message.moduleTemplateId));
}
void ModuleService::OnModuleLevelReset(const ModuleLevelResetMessage& message) {
    for (const ModuleTemplateId& id : message.moduleIds) onModuleLevelUp.Raise(GetModuleContainerByTemplateId(id));
}
void ModuleService::OnModuleRankUp(const ModuleRankUpMessage& message) {
    onModuleRankUp.Raise(GetModuleContainerByTemplateId(message.moduleTemplateId));
}

} // namespace vettle
