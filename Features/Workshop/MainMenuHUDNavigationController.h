#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Behaviour.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

enum class NarrativeType;

// What comes over the workshop when it is in front: at most one thing at a time, the most urgent first. It also sends
// who has never fought into his first battle, and starts the next phase of the main tutorial.
class MainMenuHUDNavigationController : public Attachment {
public:
    explicit MainMenuHUDNavigationController(Node& hud);

    void HandleOnStateOpening(); // the workshop is about to open
    void HandleOnShowWindow();   // it has come to the front
    Task<> HandleOpenOverlays(); // the window to which the player returns, while the curtain is still down
    void UpdateTutorial();

    bool IsNavigationBlocked() const { return _isNavigationBlocked; }

private:
    struct Step;
    static const Step kChain[];

    void ResetNavigation();
    void TryShowNextPopup(bool isForced);
    bool TryRequireHub();
    bool TryShowUnreadMails();
    bool TryAskForNotifications();

    void OnNarrativeCompleted(NarrativeType type);
    void StartTutorialUpdate();
    Task<> UpdateTutorialAsync();
    void HandleApplicationPause(bool isPaused);
    Task<> ShowPopupsAfterResumeAsync();
    void TryShowPopupsAfterResume();

    bool _isNavigationBlocked = false; // something is being shown
    bool _hubNavigationRequired = false;
    std::optional<EpochTime> _leftAt; // while the player is away
    Subscription _introCompleted;     // while it plays
    Latest _tutorialUpdate;
};

} // namespace vettle
