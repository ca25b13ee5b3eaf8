#include "Features/Start/States/AwaitInitialSessionState.h"

#include "Features/Start/PresentationPopups.h"
#include "Features/Start/States/LaunchState.h"
#include "Platform/Backend/Session.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "UI/Loading/LoadingCurtain.h"

namespace vettle {

void AwaitInitialSessionState::Start() {
    ICustomAppStateManager& appState = Services().appState;
    _flow.Begin(ShowLoadingPanelAfterLogoAsync());
    _stateChanged = appState.onStateChanged.Listen<&AwaitInitialSessionState::ProcessAppState>(*this);
    ProcessAppState(appState.AppState());
}

void AwaitInitialSessionState::Stop() {
    _stateChanged = {};
    Services().curtain.SetActiveLoopLoadingPanel(false);
}

Task<> AwaitInitialSessionState::ShowLoadingPanelAfterLogoAsync() {
    co_await Services().curtain.ShowLogoTask();
    Services().curtain.SetActiveLoopLoadingPanel(true);
}

void AwaitInitialSessionState::ProcessAppState(ApplicationState state) {
    if (state != ApplicationState::Game) return;
    _stateChanged = {};
    if (Services().backend.Connection().HasLostPlayer()) ShowDamagedSaveAsync();
    Services().analytics.InitializeAsync();
    Services().analytics.TrySendFirstStartEvent("GS_1_UMP_finish");
    Services().states.Enter<LaunchState>();
}

} // namespace vettle
