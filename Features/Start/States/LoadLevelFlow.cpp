#include "Features/Start/States/LoadLevelFlow.h"

#include "Features/Map/MainMap.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/Start/LoadingCurtain.h"
#include "Features/Start/States/BattleState.h"
#include "Features/Start/States/GameLoopState.h"
#include "Features/Start/States/SceneShutdown.h"
#include "Features/Workshop/WorkshopEnvironmentView.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "UI/Windows/UIService.h"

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
    if (scene == SceneName::Workshop) co_await OpenWorkshopAsync();
    if (scene == SceneName::Map) co_await OpenMapAsync();
    if (scene == SceneName::Battle && services.battles.HaveBattles()) co_return services.states.Enter<BattleState>();
    services.states.Enter<GameLoopState>();
}

Task<> LoadLevelFlow::OpenWorkshopAsync() {
    const WindowHandle<WorkshopHUD> hud = co_await Services().ui.OpenWindowWithLoadingScreenAsync<WorkshopHUD>();
    if (!hud) throw std::runtime_error("the workshop has no HUD");
    WorkshopEnvironmentView& environment = CreateWorkshopEnvironmentView();
    hud->SetEnvironment(environment);
    co_await hud->OpenOverlays();
}

// The HUD listens when the map tells what it shows.
Task<> LoadLevelFlow::OpenMapAsync() {
    if (!co_await Services().ui.OpenWindowWithLoadingScreenAsync<MainMapHUD>())
        throw std::runtime_error("the map has no HUD");
    co_await MainMap::Create().InitializeAsync();
}

} // namespace vettle
