#include "Features/Start/States/ReloadState.h"

#include "Architecture/GameServices.h"
#include "Architecture/States/GameStateMachine.h"
#include "Architecture/States/SceneLoader.h"
#include "Architecture/Tutorial/ITutorialService.h"
#include "Features/Start/LoadingCurtain.h"
#include "Features/Start/States/AwaitInitialSessionState.h"
#include "Features/Start/States/SceneShutdown.h"

namespace vettle {

Task<> ReloadState::ReloadAsync() {
    GameServices& services = Services();
    services.curtain.SetActiveLoopLoadingPanel(true);
    TryStep([&] { services.tutorial.Abort(); });
    ShutDownScene();
    co_await services.sceneLoader.UnloadCurrentAsync();
    services.all.ReleaseResources();
    services.all.ResetServices();
    services.states.Enter<AwaitInitialSessionState>();
}

} // namespace vettle
