#include "Features/Start/States/LoadLevelFlow.h"

#include "Features/Start/States/SceneShutdown.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/GameLoopState.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "UI/Loading/LoadingCurtain.h"

namespace vettle {

void LoadLevelFlow::Enter(SceneName scene) {
    ShutDownScene();
    _curtainSource = CurtainSourceOf(scene);
    LoadingCurtain& curtain = Services().curtain;
    curtain.Show(_curtainSource);
    curtain.SetActiveLoopLoadingPanel(true);
    _flow.Begin(LoadSceneAsync(scene));
}

void LoadLevelFlow::Exit() {
    _flow.End();
    Services().curtain.Hide(_curtainSource);
}

Task<> LoadLevelFlow::LoadSceneAsync(SceneName scene) {
    GameServices& services = Services();
    co_await services.sceneLoader.LoadAsync(scene);
    services.events.Raise(EventType::OnSceneLoaded{scene});
    services.robots.Initialize();
    services.cameras.ChangeVirtualCamera(CameraType::MainCamera);
    const auto found = _openings.find(scene);
    const SceneOpening opening = found == _openings.end() ? SceneOpening{} : found->second;
    if (opening.openAsync) co_await opening.openAsync();
    if (opening.enterNextState) co_return opening.enterNextState();
    services.states.Enter<GameLoopState>();
}

} // namespace vettle
