#pragma once

#include "Features/Start/BackendPresentationPopups.h"
#include "Services/Session/ICustomAppStateManager.h"

namespace vettle {

class BackendClient;

// Starts the backend and follows its sessions. When a session ends, a pop-up tells the player why, and how to continue.
class CustomAppStateManager : public ICustomAppStateManager {
public:
    explicit CustomAppStateManager(BackendClient& backend) : _backend(backend) {}

    void Initialize() override;
    ApplicationState AppState() const override { return _appState; }

private:
    void SwitchToState(ApplicationState state);
    void OnStarted();
    void OnLost(const ConnectionLost& event);
    void OnFailedToStart(const ConnectionLost& event);

    BackendClient& _backend;
    BackendPresentationPopups _presentationPopups{[this] { SwitchToState(ApplicationState::Initializing); }};
    ApplicationState _appState = ApplicationState::AppStart;
    std::shared_ptr<const void> _backKey; // blocks the back key while there is no session
};

} // namespace vettle
