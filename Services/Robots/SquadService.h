#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Model/ActionOutcome.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

class BackendClient;
class ProgressionEventHub;
class RobotService;
struct SquadSaveData;
struct UpdateSquadMessage;

// The robots that fight together: the active squad, and before a battle those chosen for it. Each of them knows at any
// time that it is one, and what their elements earn it.
class SquadService : public Service {
public:
    SquadService(RobotService& robots, ProgressionEventHub& hub, BackendClient& backend);

    static constexpr int GetActiveSquadIndex() { return GameConfig::DefaultSquadIndex; }

    RobotContainers GetSquadRobotContainers() const; // of the active one, by slot
    bool IsRobotInSquadById(const Text& robotId) const;
    int GetSquadRobotsCount(int squadIndex) const;
    std::optional<int> TryGetFirstFreeSlotIndex(int squadIndex) const;

    // In place of whoever stands there.
    ActionOutcome AddRobotToSquad(const Text& robotId, int squadIndex, int slotIndex);
    ActionOutcome RemoveRobotFromSquad(const Text& robotId, int squadIndex);

    // Of those who fight together with the preview in place of the original, or on top where there is none. What the
    // preview wears, it has taken from the others.
    Fix64 GetSquadBonusWithPreview(const std::shared_ptr<RobotContainer>& preview,
                                   const RobotContainer* original) const;
    // Makes the preview a fellow of the same robots as the original, so that the two can be compared.
    void LetStandFor(const std::shared_ptr<RobotContainer>& preview, const RobotContainer& original) const;

    Event<int> onSquadUpdated; // the robots know already

private:
    const SquadSaveData* FindSquad(int index) const; // null until a robot has joined it
    RobotContainers GetTeam() const;
    void OnUpdateSquad(const UpdateSquadMessage& message);
    void UpdateSquadRobotsState();

    RobotService& _robots;
    BackendClient& _backend;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
