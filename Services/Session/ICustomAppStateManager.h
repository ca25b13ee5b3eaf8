#pragma once

#include "Platform/Backend/ConnectionLost.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

VETTLE_ENUM(ApplicationState, AppStart, Initializing, Game, SessionLost);

// Where everybody learns that a session with the server has begun or ended.
class ICustomAppStateManager : public Service {
public:
    virtual ~ICustomAppStateManager() = default;
    virtual void Initialize() = 0; // by the start of the game, once: starts the backend and connects
    virtual ApplicationState AppState() const = 0;

    Event<ApplicationState> onStateChanged;
    Event<> onSDKStarted;
    Event<> onSessionPreStart; // the new player is there, but nobody hears of what happens to him yet
    Event<> onSessionStarted;
    Event<ConnectionLost> onSessionLost; // or could not start
};

} // namespace vettle
