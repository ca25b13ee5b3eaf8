#include "Features/Start/ReloadGameService.h"

#include "Features/Start/States/ReloadState.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/SessionDeviceData.h"

namespace vettle {

ReloadGameService::ReloadGameService(ICustomAppStateManager& appState, GameStateMachine& states,
                                     const BackendClient& backend)
    : _states(states), _backend(backend) {
    appState.onSessionPreStart.Add<&ReloadGameService::OnSessionPreStart>(*this);
    appState.onSessionLost.Add<&ReloadGameService::OnSessionLost>(*this);
}

void ReloadGameService::RequestReload(std::string_view reason) {
    if (!std::exchange(_isReloadAllowed, false))
        return Log(LogLevel::Exception, Format("[ReloadGameService] Reload requested when it's not allowed (the game "
                                               "isn't launched yet or another reload is in progress), reason: {0}",
                                               reason));
    LogInfo(Format("[ReloadGameService] Reload the game, reason: {0}", reason));
    _states.Enter<ReloadState>();
}

void ReloadGameService::OnSessionPreStart() {
    const auto& device = _backend.Player().sessionDeviceData;
    if (_isReloadAllowed && device && device->isSessionContinuityBroken)
        RequestReload("Session doesn't continue the previous one on this device");
}

void ReloadGameService::OnSessionLost(const ConnectionLost& event) {
    if (event.technicalError == TechnicalError::SocialAuthenticationForcesReconnect)
        RequestReload("Switched to another account via social authentication");
}

} // namespace vettle
