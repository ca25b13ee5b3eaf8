#include "Features/Start/States/ReloadState.h"

#include "Features/Start/States/AwaitInitialSessionState.h"
#include "Features/Start/States/SceneShutdown.h"
#include "Platform/Engine/Core/Loop.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Shop/IAPService.h"
#include "UI/Loading/LoadingCurtain.h"

namespace vettle {

void ReloadState::Start() {
    EndAll(Loop::Current().screenFlows); // otherwise pending screens would appear after the reload
    _flow.Begin(ReloadAsync());
}

Task<> ReloadState::ReloadAsync() {
    GameServices& services = Services();
    services.curtain.SetActiveLoopLoadingPanel(true);
    services.iap.ForgetWaiting();
    RunAndLogErrors([&] { services.tutorial.Abort(); });
    ShutDownScene();
    co_await services.sceneLoader.UnloadCurrentAsync();
    services.all.ReleaseResources();
    services.all.ResetServices();
    services.states.Enter<AwaitInitialSessionState>();
}

} // namespace vettle
