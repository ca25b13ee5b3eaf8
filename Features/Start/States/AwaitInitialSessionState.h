#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

enum class ApplicationState;

// Waits until there is a session, and with it the player's data.
class AwaitInitialSessionState : public CurtainState {
public:
    AwaitInitialSessionState() : CurtainState("AwaitInitialSessionState") {}

private:
    void Start() override;
    void Stop() override;
    Task<> ShowLoadingPanelAfterLogoAsync();
    void ProcessAppState(ApplicationState state);

    Subscription _stateChanged;
};

} // namespace vettle
