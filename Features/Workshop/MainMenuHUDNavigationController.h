#pragma once

#include "Features/Hub/WorkshopSteps.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Engine/Scene/Behaviour.h"

namespace vettle {

class HubEntryPointView;
enum class NarrativeType;

// Runs the steps that are due while the workshop is in front: one at a time, the most urgent first. It also starts the
// first fight of a new player, and the next phase of the main tutorial.
class MainMenuHUDNavigationController : public Attachment {
public:
    MainMenuHUDNavigationController(Node& hud, HubEntryPointView& eventsHub, HubEntryPointView& gameModesHub);

    void HandleOnStateOpening(); // call it before the workshop opens
    void HandleShown();          // call it when the workshop is in front
    Task<> HandleOpenOverlays(); // opens the window to which the player returns; call it before the curtain rises

private:
    struct RunningStep {
        WorkshopStep step;
        Task<> task;
    };

    void RequestSteps();
    Task<> RunStepsAsync();
    std::optional<RunningStep> StartNextStep();
    void SkipFailedStep(WorkshopStep failed);

    void OnNarrativeCompleted(NarrativeType type);
    void UpdateTutorial();
    void StartTutorialUpdate();
    Task<> UpdateTutorialAsync();
    void TryRunFeatureUnlockTutorial();
    void HandleApplicationPause(bool isPaused);

    HubEntryPointView &_eventsHub, &_gameModesHub;
    std::optional<UtcTime> _leftAt; // set while the player is away
    Subscription _introCompleted;   // active while the intro plays
    Latest _tutorialUpdate;
    Running _stepRunner;
    bool _isCheckRequested = false; // a step may have become due since the last check
    std::set<WorkshopStep>
        _skippedSteps; // these failed or had nothing to show; they are skipped until the next occasion
};

} // namespace vettle
