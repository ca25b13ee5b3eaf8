#pragma once

#include "Platform/Backend/ConnectionLost.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

VETTLE_ENUM(ApplicationState, AppStart, Initializing, Game, SessionLost);

// Reports when a session with the server begins or ends.
class ICustomAppStateManager : public Service {
public:
    virtual ~ICustomAppStateManager() = default;
    virtual void Initialize() = 0; // called once, when the game starts; starts the backend and connects
    virtual ApplicationState AppState() const = 0;

    Event<ApplicationState> onStateChanged;
    Event<> onSDKStarted;
    Event<> onSessionPreStart; // the new player model exists, but its messages are not delivered yet
    Event<> onSessionStarted;
    Event<ConnectionLost> onSessionLost; // also raised if a session could not start
};

} // namespace vettle
