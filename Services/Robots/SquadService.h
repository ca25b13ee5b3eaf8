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

// The robots that fight together: the active squad, or before a battle the selected robots. Keeps the membership and
// the squad bonus of each robot up to date.
class SquadService : public Service {
public:
    SquadService(RobotService& robots, ProgressionEventHub& hub, BackendClient& backend);

    static constexpr int GetActiveSquadIndex() { return GameConfig::DefaultSquadIndex; }

    RobotContainers GetSquadRobotContainers() const; // the active squad, in the order of its slots
    RobotContainers GetTeam() const;                 // before a battle the selected robots, otherwise the active squad
    bool IsRobotInSquadById(const Text& robotId) const;
    int GetSquadRobotsCount(int squadIndex) const;
    std::optional<int> TryGetFirstFreeSlotIndex(int squadIndex) const;

    // Replaces the robot in this slot.
    ActionOutcome AddRobotToSquad(const Text& robotId, int squadIndex, int slotIndex);
    ActionOutcome RemoveRobotFromSquad(const Text& robotId, int squadIndex);

    // Returns the squad bonus if `preview` replaces `original`, or joins the squad if `original` is null. The modules
    // of the preview are removed from the other robots.
    Fix64 GetSquadBonusWithPreview(const std::shared_ptr<RobotContainer>& preview,
                                   const RobotContainer* original) const;
    // Gives the preview the squad membership of the original, so that their power can be compared.
    void CopySquadMembership(const std::shared_ptr<RobotContainer>& preview, const RobotContainer& original) const;

    Event<int> onSquadUpdated; // raised after all robots have been updated

private:
    const SquadSaveData* FindSquad(int index) const; // null until a robot has joined the squad
    void OnUpdateSquad(const UpdateSquadMessage& message);
    void UpdateSquadRobotsState();

    RobotService& _robots;
    BackendClient& _backend;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
