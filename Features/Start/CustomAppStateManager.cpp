#include "Features/Start/CustomAppStateManager.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/AccountMessages.h"
#include "Services/Session/BackendClient.h"

namespace vettle {

void CustomAppStateManager::Initialize() {
    if (!_backend.Initialize()) return; // the backend is already in use
    Session& session = _backend.Connection();
    session.started.Add<&CustomAppStateManager::OnStarted>(*this);
    session.lost.Add<&CustomAppStateManager::OnLost>(*this);
    session.failedToStart.Add<&CustomAppStateManager::OnFailedToStart>(*this);
    session.deletionChanged.Add([] { Services().hub.Publish(ScheduledForDeletionChangedMessage()); });
    onSDKStarted.Raise();
    SwitchToState(ApplicationState::Initializing);
}

void CustomAppStateManager::SwitchToState(ApplicationState state) {
    LogInfo(Format("Switching to state {0} (from {1})", ToName(state), ToName(_appState)));
    if (state == ApplicationState::Game) _presentationPopups.CleanTimer();
    if (state == ApplicationState::Initializing) _backend.Connection().Connect();
    _appState = state;
    onStateChanged.Raise(state);
}

void CustomAppStateManager::OnStarted() {
    onSessionPreStart.Raise();
    _backend.Connection().Messages().ConnectTo(&Services().hub);
    SwitchToState(ApplicationState::Game);
    _backKey = nullptr;
    _presentationPopups.Close();
    onSessionStarted.Raise();
}

void CustomAppStateManager::OnLost(const ConnectionLost& event) {
    SwitchToState(ApplicationState::SessionLost);
    onSessionLost.Raise(event);
    _presentationPopups.OpenErrorPopup(event);
    if (event.isAutoReconnectRecommended) SwitchToState(ApplicationState::Initializing);
    _backKey = Services().input.BlockBackKey();
}

void CustomAppStateManager::OnFailedToStart(const ConnectionLost& event) {
    onSessionLost.Raise(event);
    _presentationPopups.OpenErrorPopup(event);
}

} // namespace vettle
