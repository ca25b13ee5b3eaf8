#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Model/ActionOutcome.h"
#include "Platform/Values/Enum.h"
#include "Services/Robots/ModuleContainer.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class BackendClient;
class ModulesResourceProvider;
class ProgressionEventHub;
class RobotContainer;
struct BlueprintSaveData;
struct ModuleCreatedMessage;
struct ModuleLevelResetMessage;
struct ModuleLevelUpMessage;
struct ModuleRankUpMessage;
struct RankRarityConfig;
struct RecipeCondition;

VETTLE_ENUM(ModuleAccessState, NotAvailable, NotEquipped, Equipped);

// The player's modules and their upgrades. Levels and ranks are counted from 0.
class ModuleService : public Service, public IResourceUser {
public:
    ModuleService(ProgressionEventHub& hub, BackendClient& backend);

    // In the order in which the player received them.
    ModuleContainers GetObtainedModuleContainers() const { return {_obtained.begin(), _obtained.end()}; }
    ModuleContainers GetObtainedModuleContainersByType(ModuleType type) const;
    bool IsModuleUsedByOtherRobot(const ModuleTemplateId& templateId, const Text& robotId) const;
    // Returns the player's module, or a new one at the first level if the player does not own it. Null: the
    // configuration does not contain the module.
    std::shared_ptr<const ModuleContainer> GetModuleContainerByTemplateId(const ModuleTemplateId& templateId) const;
    // Returns a new module at the first level, even if the player owns this module. Null: the configuration does not
    // contain it.
    std::shared_ptr<const ModuleContainer> MakeNewModule(const ModuleTemplateId& templateId) const;
    const ModuleStaticData* GetModuleStaticDataBySharedData(const ModuleSharedData& module) const; // may be null
    OrderedMap<ModuleType, Text> GetSkeletonDefaultModulesSkins(const ModuleSharedData& skeleton) const;

    // Whether the robot has a module of this type, or the player owns one.
    ModuleAccessState GetModuleAccessState(const RobotContainer& robot, ModuleType type) const;
    // Whether no module of this type has more power; false if the player owns none.
    bool IsMaxModulePower(ModuleType type, int power) const;

    // Each executes an action and returns its result.
    ActionOutcome TryCreateModule(const ModuleTemplateId& templateId);
    ActionOutcome TryUpgradeModuleLevel(const ModuleContainer& module);
    ActionOutcome TryRankUpModule(const ModuleTemplateId& templateId,
                                  std::vector<BlueprintSaveData> occupiedBlueprints);

    const RankRarityConfig* GetRankRarityConfig(const ModuleContainer& module, int rankDelta = 0) const;
    int GetModuleLevelLimit(const ModuleContainer& module, int rankDelta = 0) const; // the maximum level at that rank
    // `isAbsoluteMax`: the maximum level at the last rank, not at the current one.
    bool IsModuleMaxLevelReached(const ModuleContainer& module, bool isAbsoluteMax) const;
    bool IsMaxRankReached(const ModuleContainer& module) const;
    // Adds the prices that the player can't pay to `insufficientPrices`. Returns false if there is no next level.
    bool IsEnoughResourcesToLevelUpModule(const ModuleContainer& module,
                                          std::vector<MetaResourcePrice>* insufficientPrices = nullptr) const;

    int GetBlueprintsCount(const ModuleTemplateId& templateId) const;
    // Returns all blueprints that can meet the condition, each one by itself. The module's own blueprints count only
    // for `SameModule`.
    std::vector<BlueprintSaveData> GetBlueprintsForRecipe(const ModuleContainer& module,
                                                          const RecipeCondition& condition) const;
    bool IsEnoughBlueprintsToRankUp(const ModuleContainer& module) const; // false at the last rank

    // Call this after a session has started: the existing containers then show the modules of the new player model.
    void RefreshModulesSharedData();
    // For `RobotService::ReloadFromModel`: replaces all containers and reports no module as lost.
    void ReloadFromModel();
    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

    // Raised after the module has its new level or rank, also if the processing plant has taken its levels back.
    Event<std::shared_ptr<const ModuleContainer>> onModuleLevelUp;
    Event<std::shared_ptr<const ModuleContainer>> onModuleRankUp;
    Event<ModuleTemplateId> onModuleLoaded; // the player has received a new module

private:
    void OnModuleCreated(const ModuleCreatedMessage& message);
    void OnModuleLevelUp(const ModuleLevelUpMessage& message);
    void OnModuleLevelReset(const ModuleLevelResetMessage& message);
    void OnModuleRankUp(const ModuleRankUpMessage& message);

    std::shared_ptr<ModuleContainer> MakeContainer(Ref<const ModuleSaveData> module) const;

    ProgressionEventHub& _hub;
    BackendClient& _backend;
    const ModulesResourceProvider* _resources = nullptr; // null until `Retain`
    std::vector<std::shared_ptr<ModuleContainer>> _obtained;
    const Subscription _rankedUp, _levelledUp, _levelsReset, _created;
};

} // namespace vettle
