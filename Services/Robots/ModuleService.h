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
struct ModuleLevelUpMessage;
struct ModuleRankUpMessage;
struct RankRarityConfig;
struct RecipeCondition;

VETTLE_ENUM(ModuleAccessState, NotAvailable, NotEquipped, Equipped);

// The player's modules, and what he can make of them. Levels and ranks count from 0.
class ModuleService : public Service, public IResourceUser {
public:
    ModuleService(ProgressionEventHub& hub, BackendClient& backend);

    // In the order in which the player got them.
    ModuleContainers GetObtainedModuleContainers() const { return {_obtained.begin(), _obtained.end()}; }
    ModuleContainers GetObtainedModuleContainersByType(ModuleType type) const;
    bool IsModuleUsedByOtherRobot(const ModuleTemplateId& templateId, const Text& robotId) const;
    // The player's own, or else a new one at the first level. Null if the configuration has no such module.
    std::shared_ptr<const ModuleContainer> GetModuleContainerByTemplateId(const ModuleTemplateId& templateId) const;
    // At its first level, whatever the player has made of his own. Null as above.
    std::shared_ptr<const ModuleContainer> MakeNewModule(const ModuleTemplateId& templateId) const;
    const ModuleStaticData* GetModuleStaticDataBySharedData(const ModuleSharedData& module) const; // may be null
    OrderedMap<ModuleType, Text> GetSkeletonDefaultModulesSkins(const ModuleSharedData& skeleton) const;

    // Whether something is fitted there, or could be.
    ModuleAccessState GetModuleAccessState(const RobotContainer& robot, ModuleType type) const;
    bool IsMostPowerModuleType(ModuleType type, int power) const; // no, if the player has none of that type

    // Each asks the rules.
    ActionOutcome TryCreateModule(const ModuleTemplateId& templateId);
    ActionOutcome TryUpgradeModuleLevel(const ModuleContainer& module);
    ActionOutcome TryRankUpModule(const ModuleTemplateId& templateId,
                                  std::vector<BlueprintSaveData> occupiedBlueprints);

    const RankRarityConfig* GetRankRarityConfig(const ModuleContainer& module, int rankDelta = 0) const;
    int GetModuleLevelLimit(const ModuleContainer& module, int rankDelta = 0) const; // the highest at that rank
    // The highest of its rank, or of all ranks.
    bool IsModuleMaxLevelReached(const ModuleContainer& module, bool isAbsoluteMax) const;
    bool IsMaxRankReached(const ModuleContainer& module) const;
    // Adds the prices that the player can't pay. No, without any, where nothing leads to the next level.
    bool IsEnoughResourcesToLevelUpModule(const ModuleContainer& module,
                                          std::vector<MetaResourcePrice>* insufficientPrices = nullptr) const;

    int GetBlueprintsCount(const ModuleTemplateId& templateId) const;
    // Each of them fills the condition by itself. Only where the recipe says so are they the module's own.
    std::vector<BlueprintSaveData> GetBlueprintsForRecipe(const ModuleContainer& module,
                                                          const RecipeCondition& condition) const;
    bool IsEnoughBlueprintsToRankUp(const ModuleContainer& module) const; // no, at its last rank

    // After the start of a session: the same containers show the new player's modules.
    void RefreshModulesSharedData();
    void Forget(const List<ModuleTemplateId>& taken); // on purpose: nobody reports them as lost
    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

    // The module already has the new level or rank.
    Event<std::shared_ptr<const ModuleContainer>> onModuleLevelUp;
    Event<std::shared_ptr<const ModuleContainer>> onModuleRankUp;
    Event<ModuleTemplateId> onModuleLoaded; // a new one is there, with its looks

private:
    void OnModuleCreated(const ModuleCreatedMessage& message);
    void OnModuleLevelUp(const ModuleLevelUpMessage& message);
    void OnModuleRankUp(const ModuleRankUpMessage& message);

    std::shared_ptr<ModuleContainer> MakeContainer(Ref<const ModuleSaveData> module) const;

    BackendClient& _backend;
    const ModulesResourceProvider* _resources = nullptr; // while it is retained
    std::vector<std::shared_ptr<ModuleContainer>> _obtained;
    const Subscription _rankedUp, _levelledUp, _created;
};

} // namespace vettle
