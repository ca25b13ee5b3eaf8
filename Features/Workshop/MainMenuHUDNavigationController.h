#pragma once

#include "Features/Hub/WorkshopSteps.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Engine/Scene/Behaviour.h"

namespace vettle {

class HubEntryPointView;
enum class NarrativeType;

// Tells what is due when the workshop is in front: one thing at a time, the most urgent first, until nothing is left.
// It also sends who has never fought into his first battle, and starts the next phase of the main tutorial.
class MainMenuHUDNavigationController : public Attachment {
public:
    MainMenuHUDNavigationController(Node& hud, HubEntryPointView& eventsHub, HubEntryPointView& gameModesHub);

    void HandleOnStateOpening(); // the workshop is about to open
    void HandleShown();          // it comes to the front, or stands there
    Task<> HandleOpenOverlays(); // the window to which the player returns, while the curtain is still down

private:
    struct Told {
        WorkshopStep step;
        Task<> task;
    };

    void TellSoon();
    Task<> TellAllAsync();
    std::optional<Told> TellNext();
    void Rest(WorkshopStep failed);

    void OnNarrativeCompleted(NarrativeType type);
    void UpdateTutorial();
    void StartTutorialUpdate();
    Task<> UpdateTutorialAsync();
    void TryRunFeatureUnlockTutorial();
    void HandleApplicationPause(bool isPaused);

    HubEntryPointView &_eventsHub, &_gameModesHub;
    std::optional<UtcTime> _leftAt; // while the player is away
    Subscription _introCompleted;   // while it plays
    Latest _tutorialUpdate;
    Running _telling;
    bool _isAskedAgain = false;      // while it tells
    std::set<WorkshopStep> _resting; // until the next occasion: what has failed would fail again
};

} // namespace vettle
