#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Model/ActionOutcome.h"
#include "Platform/Values/OrderedMap.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"

namespace vettle {

class AbilityService;
class BackendClient;
class ICustomAppStateManager;
class ModuleService;
class ProgressionEventHub;
enum class ApplicationState;
struct ArtifactItem;
struct PlayerActionRoot;
struct RobotCreatedMessage;
struct UpdateSquadMessage;

VETTLE_ENUM(RobotSwitchDirection, None = 0, Next, Previous);

// The player's robots. Each change is an action. After it has succeeded, all robots are updated before the first event
// is raised.
class RobotService : public Service, public IResettable {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    RobotService(ModuleService& modules, AbilityService& abilities, ICustomAppStateManager& appState,
                 ProgressionEventHub& hub, BackendClient& backend);

    void Initialize();      // call this for each new scene; removes all battle effects
    void ReloadFromModel(); // call this after the tutorial has changed the model directly
    void ResetState() override;

    RobotContainers GetRobotContainers() const; // sorted by rarity, the highest first
    const RobotContainers& GetRobotContainersInOriginalOrder() const { return _robots; }
    RobotPtr GetRobotContainerById(const Text& id) const; // null: there is no such robot
    // Finds the robot that uses this module or skeleton. Null for default modules.
    RobotPtr GetRobotContainerByAttachedModuleTemplateId(const ModuleTemplateId& id) const;
    bool IsModuleUsedRobot(const ModuleTemplateId& id) const;
    bool IsModuleUsedExcludeCurrentRobot(const ModuleTemplateId& id) const;
    bool IsModuleEquippedOnCurrentRobot(const ModuleTemplateId& id) const;
    AbilityContainers GetRobotContainerAbilities(const RobotContainer& robot) const; // the skeleton's ability first

    // The robot that the workshop displays and changes. It belongs to the first squad.
    const Text& GetCurrentRobotId() const { return _currentRobotId; } // "" if there is none
    RobotPtr GetCurrentRobotContainer() const { return GetRobotContainerById(_currentRobotId); }
    void UpdateCurrentRobot(const Text& id) { SetCurrentRobot(id, RobotSwitchDirection::None); }
    void ChangeCurrentRobotIndex(RobotSwitchDirection direction);

    RobotContainers selectedRobots; // for the next battle
    // Inserts the robot at `index`, or adds it at the end if there is no such position.
    void AddSelectRobot(RobotPtr robot, int index = -1);
    void RemoveSelectRobot(const Text& id);
    List<ModuleTemplateId> GetSelectedRobotSkeletonIds() const;

    // If the rules refuse a change, these functions change nothing and return the reason.
    Text CreateRobotId() const;
    Text CreateRobotName() const;
    ActionOutcome TryCreateRobot(const ModuleTemplateId& skeletonId); // the new robot becomes the current one
    ActionOutcome TryRemoveRobot(const Text& id);
    // Changes the current robot; a skeleton replaces the robot's own.
    ActionOutcome TryAttachModule(const ModuleContainer& module);
    ActionOutcome TryDetachModule(const ModuleTemplateId& id);
    ActionOutcome TrySetRobotModules(const Text& robotId, const List<ModuleTemplateId>& moduleIds);
    // `sourceSkeletonId` is the skeleton of the robot that has the artifact now. Null: the artifact is in the
    // inventory.
    ActionOutcome TryAttachArtifact(const ArtifactItem& artifact, const ModuleTemplateId& sourceSkeletonId);
    ActionOutcome TryDetachArtifact(ArtifactSlotType slot);
    ActionOutcome TryUpgradeArtifact(const ModuleTemplateId& skeletonId, ArtifactSlotType slot,
                                     const OrderedMap<Owned<ArtifactItem>, int>& spentArtifacts,
                                     const OrderedMap<SparePartBoxId, int>& spentBoxes);

    Event<> onRobotsInitialized;    // all robots have been loaded from the model
    Event<RobotPtr> onRobotUpdated; // its modules, artifacts or skeleton have changed
    Event<RobotPtr> onRobotCreated;
    Event<RobotPtr> onRobotRemoved;
    Event<RobotPtr, RobotSwitchDirection> onDefaultRobotChanged; // the robot is null if there is no current one

private:
    void OnStateChanged(ApplicationState state);
    void OnRobotCreated(const RobotCreatedMessage& message);
    void OnUpdateSquad(const UpdateSquadMessage& message);
    void OnModuleRankUp(const std::shared_ptr<const ModuleContainer>& module);

    void UpdateFromModel();
    RobotPtr MakeRobot(const Ref<const RobotSaveData>& saved) const;
    void Assemble(RobotContainer& robot) const;
    void UpdateAbilities(RobotContainer& robot) const;
    AbilityContainers AbilitiesOf(const RobotContainer& robot, const ModuleContainers& modules) const;
    void Forget(const RobotPtr& robot);
    void ReportMissingRobot(const Text& robotId) const; // reports that the robot can't be loaded

    List<Text> FirstSquad() const;
    void SetCurrentRobot(const Text& id, RobotSwitchDirection direction);
    // Null robots are ignored.
    ActionOutcome ExecuteChange(const Poly<PlayerActionRoot>& action, const RobotContainers& robots);

    ModuleService& _modules;
    AbilityService& _abilities;
    ProgressionEventHub& _hub;
    BackendClient& _backend;
    const Subscription _created, _squadUpdated;
    RobotContainers _robots; // in the order of the model
    Text _currentRobotId = "";
};

} // namespace vettle
