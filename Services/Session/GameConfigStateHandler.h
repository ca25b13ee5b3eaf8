#pragma once

#include "Platform/Backend/BackendGame.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class BackendClient;
class ICustomAppStateManager;

// Reports when a new session has another configuration, or has put the player into other experiments.
class GameConfigStateHandler : public Service {
public:
    GameConfigStateHandler(ICustomAppStateManager& appState, BackendClient& backend);

    Event<> onGameConfigWasChanged;

private:
    void CheckConfigState();

    BackendClient& _backend;
    std::optional<LoadedConfig> _lastGameConfig; // none before the first session
};

} // namespace vettle
