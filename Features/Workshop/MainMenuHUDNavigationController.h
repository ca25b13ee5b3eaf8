#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Engine/Scene/Behaviour.h"

namespace vettle {

class HubEntryPointView;
enum class NarrativeType;
struct WorkshopStepKind;

// What comes over the workshop when it is in front: at most one thing at a time, the most urgent first. It also sends
// who has never fought into his first battle, and starts the next phase of the main tutorial.
class MainMenuHUDNavigationController : public Attachment {
public:
    MainMenuHUDNavigationController(Node& hud, HubEntryPointView& eventsHub, HubEntryPointView& gameModesHub);

    void HandleOnStateOpening(); // the workshop is about to open
    void HandleOnShowWindow();   // it comes to the front
    void HandleShown();          // and stands there
    Task<> HandleOpenOverlays(); // the window to which the player returns, while the curtain is still down
    void UpdateTutorial();

    bool IsNavigationBlocked() const { return _isNavigationBlocked; }

private:
    void GoOn();
    void ShowNextSoon();
    Task<> ShowNextAsync();
    Task<> ShowWhatStoodBackAsync();
    bool TryShow(const WorkshopStepKind& kind);
    void TryRunFeatureUnlockTutorial();

    void OnNarrativeCompleted(NarrativeType type);
    void StartTutorialUpdate();
    Task<> UpdateTutorialAsync();
    void HandleApplicationPause(bool isPaused);
    Task<> ShowPopupsAfterResumeAsync();
    void OnSessionStarted();
    void TryShowPopupsAfterResume();

    HubEntryPointView &_eventsHub, &_gameModesHub;
    bool _isNavigationBlocked = false; // something is being shown
    std::optional<UtcTime> _leftAt;    // while the player is away
    bool _isResumeWaitingForSession = false;
    Subscription _introCompleted; // while it plays
    Latest _tutorialUpdate;
    Latest _showingNext;
    Latest _catchingUp;
    Latest _redirect;
};

} // namespace vettle
