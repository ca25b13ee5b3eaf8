#include "App/Game.h"

#include "App/ResourceProviders.h"
#include "App/Windows.h"
#include "Features/Map/MapTemplates.h"
#include "Features/Narrative/Films.h"
#include "Features/Shop/ShopFeature.h"
#include "Features/Start/States/ConsentState.h"
#include "Features/Start/States/StateFlow.h"
#include "Features/Tutorial/TutorialResourceProvider.h"
#include "Gameplay/BattleViews/BattleTemplates.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Session/ISocialLoginService.h"
#include "Services/Sound/AudioResourceProvider.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/SharedMaterials.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {
namespace {

constexpr const char* kCurtainSource = "GameBootstrapper";
constexpr UtcTime kDefaultDate = std::chrono::sys_days(std::chrono::January / 5 / 2026) + std::chrono::hours(12);

std::shared_ptr<Device> MakeDevice(const GameOptions& options) {
    if (!options.folder.empty()) return std::make_shared<DesktopDevice>(options.folder);
    const auto device = std::make_shared<TestDevice>(options.date.value_or(kDefaultDate), options.files);
    device->system.isDebugBuild = options.acceptsCheats;
    return device;
}

void AddScenes(Scenes& scenes) {
    // the game's states fill them
    for (const char* name : {"Core", "Workshop", "Map", "Battle"}) scenes.Add(name, [](Node&) {});
}

Task<> ShowLoadingPanelAfterLogoAsync(Handle<LoadingCurtain> curtain) {
    co_await curtain->ShowLogoTask();
    curtain->SetActiveLoopLoadingPanel(true);
}

} // namespace

Game::Game(const GameOptions& options)
    : engine(options.pixels), device(MakeDevice(options)), backend(*device, options.loadConfig) {
    AddScenes(engine.stage.scenes);
    const std::shared_ptr<StaticDataFiles> data = ReadGameData();
    AddGameData(engine.catalogue, data);
    AddMapTemplates(engine.catalogue, data->Get<MapStaticData>());
    AddTutorials(engine.catalogue, data);
    AddFilms(engine.catalogue, *data);
    AddSharedMaterials(engine.catalogue);
    AddSounds(engine.catalogue);
    AddCostumes(engine.stage, data);
    AddWindows(engine.catalogue);
    AddBattleTemplates(engine.catalogue);
    AddShopWindows(engine.catalogue);
    RegisterAllProviders(_resources);
    const Task<> start = StartAsync();
    if (start.IsDone()) start.Result(); // rethrows: without a curtain no error can be shown
}

Task<> Game::StartAsync() {
    auto& curtain = Build<LoadingCurtain>(engine.stage.Root(), "LoadingCurtain");
    curtain.Show(kCurtainSource);
    curtain.StartShowLogoAnimation();
    Running loadingPanel(ShowLoadingPanelAfterLogoAsync(curtain));
    co_await engine.stage.scenes.LoadAsync("Core");

    GameServices& services = _services.emplace(GameFoundation{engine, *device, backend, _resources});
    curtain.Construct(services.update);
    try {
        services.socialLogin.StartAutoAuthenticate();
        services.appState.Initialize();
    } catch (const std::exception&) {
        co_return HandleStateFailure(std::current_exception());
    }

    loadingPanel.End();
    curtain.SetActiveLoopLoadingPanel(false);
    curtain.Hide(kCurtainSource);
    if (device->system.isDebugBuild) services.update.onAlwaysUpdate.Add<&Game::ReloadLevelOnKey>(*this);
    services.states.Enter<ConsentState>();
}

// Reloads the current level, unless the player is typing.
void Game::ReloadLevelOnKey() {
    if (!engine.input.IsKeyDown(Key::R) || engine.events.Selected()) return;
    const SceneName scene = _services->sceneLoader.CurrentScene();
    if (scene != SceneName::Workshop && scene != SceneName::Map && scene != SceneName::Battle) return;
    _services->tutorial.Abort();
    _services->narrative.Abort();
    _services->states.Enter<LoadLevelState>(scene);
}

} // namespace vettle
