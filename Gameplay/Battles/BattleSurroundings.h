#pragma once

#include "Services/Events/ProgressionEventHub.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

class AbilityService;
class BackendClient;
class BattlePresentation;
class BattleTracker;
class EventService;
class ICustomAppStateManager;
class ITutorialService;
class LocalizationService;
class MapService;
class RobotService;
struct IBossFightService;
struct ITowerService;
struct PlayerActionRoot;
struct PlayerModel;

// The rest of the game, as a battle sees it. A simulation has only the first four members.
struct BattleSurroundings {
    EventService& events;
    const SharedGameConfig& config;
    RobotContainers& selectedRobots; // the player's squad
    std::shared_ptr<BattlePresentation> presentation;

    BackendClient* backend = nullptr;
    ICustomAppStateManager* appState = nullptr;
    ITutorialService* tutorial = nullptr;
    AbilityService* abilities = nullptr;
    RobotService* robots = nullptr;
    LocalizationService* texts = nullptr;
    MapService* map = nullptr;
    ProgressionEventHub* hub = nullptr;
    BattleTracker* tracker = nullptr;
    // Set by the mode that needs them
    ITowerService* towers = nullptr;
    IBossFightService* bossFight = nullptr;

    const PlayerModel* PlayerUnchecked() const; // null in a simulation or without a session
    bool IsConnected() const;                   // always true in a simulation
    // returns false and logs the error if the action fails
    bool TryExecute(const Poly<PlayerActionRoot>& action, std::string_view name) const;
    // Executes the action and returns the message that the model sends. Empty if the action fails.
    template <class Message>
    std::optional<Message> ExecuteAndCatch(const Poly<PlayerActionRoot>& action, std::string_view name) const {
        std::optional<Message> caught;
        if (!hub) return caught;
        const Subscription message = hub->Listen<Message>([&caught](const Message& received) { caught = received; });
        if (!TryExecute(action, name)) caught.reset();
        return caught;
    }
};

} // namespace vettle
