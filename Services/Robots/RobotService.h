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

// The player's robots as live objects. Each change is an action; when it has succeeded, all robots show it before the
// first event tells of it.
class RobotService : public Service, public IResettable {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    RobotService(ModuleService& modules, AbilityService& abilities, ICustomAppStateManager& appState,
                 ProgressionEventHub& hub, BackendClient& backend);

    void Initialize();      // on every scene: no effect of a battle reaches the next one
    void ReloadFromModel(); // the tutorial has changed it behind everybody's back
    void ResetState() override;

    RobotContainers GetRobotContainers() const; // the rarest first
    const RobotContainers& GetRobotContainersInOriginalOrder() const { return _robots; }
    RobotPtr GetRobotContainerById(const Text& id) const; // null if there is none
    // Who wears a module or has it as a skeleton. Default modules are not worn.
    RobotPtr GetRobotContainerByAttachedModuleTemplateId(const ModuleTemplateId& id) const;
    bool IsModuleUsedRobot(const ModuleTemplateId& id) const;
    bool IsModuleUsedExcludeCurrentRobot(const ModuleTemplateId& id) const;
    bool IsModuleEquippedOnCurrentRobot(const ModuleTemplateId& id) const;
    AbilityContainers GetRobotContainerAbilities(const RobotContainer& robot) const; // the skeleton's first

    // The robot that the workshop shows and that is changed there. It stands in the first squad.
    const Text& GetCurrentRobotId() const { return _currentRobotId; } // "" if there is none
    RobotPtr GetCurrentRobotContainer() const { return GetRobotContainerById(_currentRobotId); }
    void UpdateCurrentRobot(const Text& id) { SetCurrentRobot(id, RobotSwitchDirection::None); }
    void ChangeCurrentRobotIndex(RobotSwitchDirection direction);

    RobotContainers selectedRobots;                      // for the next battle
    void AddSelectRobot(RobotPtr robot, int index = -1); // the last one, unless the index is that of another
    void RemoveSelectRobot(const Text& id);
    List<ModuleTemplateId> GetSelectedRobotSkeletonIds() const;

    // All changes do nothing but return the reason if the rules refuse them.
    Text CreateRobotId() const;
    Text CreateRobotName() const;
    ActionOutcome TryCreateRobot(const ModuleTemplateId& skeletonId); // becomes the current one
    ActionOutcome TryRemoveRobot(const Text& id);
    ActionOutcome TryAttachModule(const ModuleContainer& module); // to the current robot; a skeleton replaces its own
    ActionOutcome TryDetachModule(const ModuleTemplateId& id);
    ActionOutcome TrySetRobotModules(const Text& robotId, const List<ModuleTemplateId>& moduleIds);
    // The source is the skeleton of the robot that wears the artifact, null if it comes from the inventory.
    ActionOutcome TryAttachArtifact(const ArtifactItem& artifact, const ModuleTemplateId& sourceSkeletonId);
    ActionOutcome TryDetachArtifact(ArtifactSlotType slot);
    ActionOutcome TryUpgradeArtifact(const ModuleTemplateId& skeletonId, ArtifactSlotType slot,
                                     const OrderedMap<Owned<ArtifactItem>, int>& spentArtifacts,
                                     const OrderedMap<SparePartBoxId, int>& spentBoxes);

    Event<> onRobotsInitialized;    // all of them, from the model
    Event<RobotPtr> onRobotUpdated; // it wears something else
    Event<RobotPtr> onRobotCreated;
    Event<RobotPtr> onRobotRemoved;
    Event<RobotPtr, RobotSwitchDirection> onDefaultRobotChanged; // null if there is no current one

private:
    void OnStateChanged(ApplicationState state);
    void OnRobotCreated(const RobotCreatedMessage& message);
    void OnUpdateSquad(const UpdateSquadMessage& message);
    void OnModuleRankUp(const std::shared_ptr<const ModuleContainer>& module);

    void FollowModel();
    RobotPtr MakeRobot(const Ref<const RobotSaveData>& saved) const;
    void Assemble(RobotContainer& robot) const;
    void UpdateAbilities(RobotContainer& robot) const;
    AbilityContainers AbilitiesOf(const RobotContainer& robot, const ModuleContainers& modules) const;
    void Forget(const RobotPtr& robot);
    void Report(const Text& robotId) const; // that it can't be shown

    List<Text> FirstSquad() const;
    void SetCurrentRobot(const Text& id, RobotSwitchDirection direction);
    ActionOutcome Change(const Poly<PlayerActionRoot>& action, const RobotContainers& robots); // null ones are left out

    ModuleService& _modules;
    AbilityService& _abilities;
    BackendClient& _backend;
    const Subscription _created, _squadUpdated;
    RobotContainers _robots; // in the order of the model
    Text _currentRobotId = "";
};

} // namespace vettle
