#pragma once

#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class BackendClient;
class GameStateMachine;
class ICustomAppStateManager;
struct ConnectionLost;

// Restarts the game without leaving it, when the shown data no longer belongs to the player. Only one reload can run at
// a time, and only after the game has launched.
class ReloadGameService : public Service, public IResourceUser {
public:
    ReloadGameService(ICustomAppStateManager& appState, GameStateMachine& states, const BackendClient& backend);

    void RequestReload(std::string_view reason);

    void Retain(IAssetResourceContainer&) override { _isReloadAllowed = true; }
    void Release() override { _isReloadAllowed = false; }

private:
    void OnSessionPreStart();
    void OnSessionLost(const ConnectionLost& event);

    GameStateMachine& _states;
    const BackendClient& _backend;
    bool _isReloadAllowed = false;
};

} // namespace vettle
