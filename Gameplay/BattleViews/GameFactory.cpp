#include "Gameplay/BattleViews/GameFactory.h"

#include "Gameplay/Battles/BossFightBattle.h"
#include "Gameplay/Battles/TournamentBattle.h"
#include "Gameplay/Battles/TowerBattle.h"
#include "Gameplay/Battles/TutorialBattle.h"
#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Battles/AiService.h"
#include "Services/Battles/AutoplayService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

GameFactory::GameFactory()
    : _tracker(Services().device.productAnalytics, Services().device.clock, Services().map, Services().backend,
               Services().battles) {}

void GameFactory::LeaveBattle() {
    if (_battle) _battle->Dispose();
    _battle = nullptr;
    _quitting.End();
}

// Some battles count as lost then, and that has to be saved.
void GameFactory::OnApplicationQuit() const {
    _battle->OnApplicationQuit();
    Services().backend.Connection().Save();
}

Task<LoadStatus> GameFactory::CreateBattleAsync() {
    LeaveBattle();
    bool isCreated = false;
    switch (Services().map.GetCurrentLevelMode()) {
    case LevelModes::Tutorial: isCreated = co_await CreateTutorialBattleAsync(); break;
    case LevelModes::Tournament: isCreated = co_await CreateTournamentBattleAsync(); break;
    case LevelModes::Tower: isCreated = co_await CreateTowerBattleAsync(); break;
    case LevelModes::BossFight: isCreated = co_await CreateBossFightBattleAsync(); break;
    default: isCreated = co_await CreateCampaignBattleAsync(); break;
    }
    if (!isCreated) co_return LoadStatus::Failed;
    co_return LoadStatus::Succeeded;
}

// Every battle

template <class BattleClass> std::shared_ptr<BattleClass> GameFactory::CreateBattle(LevelContainer level) {
    GameServices& services = Services();
    const SharedGameConfig& config = services.backend.Player().Config();
    const LevelModes mode = services.map.GetCurrentLevelMode();
    const BattleModeConfig* const modeConfig = config.battleModesConfig.Find(mode);
    if (!modeConfig) {
        LogError(Format("No battle mode config defined for {0}", mode));
        return nullptr;
    }
    const std::int32_t battleSeed = seed.value_or(services.ai.GetRandomSeedForLevelMode(LevelModes::PVE));
    const std::int32_t robotsSeed = aiSeed.value_or(services.ai.GetRandomSeedForLevelMode(mode));
    LogInfo(Format("a battle begins with the seeds {0} and {1}", battleSeed, robotsSeed));
    Loop::Current().random.Seed(battleSeed);

    const BattleSurroundings surroundings{.events = services.events,
                                          .config = config,
                                          .selectedRobots = services.robots.selectedRobots,
                                          .presentation = createViews ? createViews(level.levelEnvironment)
                                                                      : std::make_shared<BattlePresentation>(),
                                          .backend = &services.backend,
                                          .appState = &services.appState,
                                          .tutorial = &services.tutorial,
                                          .abilities = &services.abilities,
                                          .robots = &services.robots,
                                          .modules = &services.modules,
                                          .texts = &services.localization,
                                          .map = &services.map,
                                          .hub = &services.hub,
                                          .tracker = &_tracker,
                                          .statistics = &Services().statistics,
                                          .features = services.battles};
    const AutoplayService autoplay(services.tutorial, services.narrative, services.map, services.backend);
    const bool isFirstMoveForced =
        modeConfig->isForcedUserFirstMoveEnabled && autoplay.IsAutoplayTutorialConditionMet(mode);
    const auto battle = std::make_shared<BattleClass>(surroundings, std::move(level),
                                                      BattleStartParams{*modeConfig, robotsSeed, isFirstMoveForced});
    _battle = battle;
    _quitting = Loop::Current().application.quitting.Listen<&GameFactory::OnApplicationQuit>(*this);
    const BattleMusic music = battle->GetMusic();
    if (music.music)
        services.audio.PlayMusicAsync(*music.music);
    else
        services.audio.PlayMusicAsync(battle->level.music);
    if (music.ambience) services.audio.PlayAmbienceAsync(*music.ambience);
    battle->Initialize();
    return battle;
}

void GameFactory::SpawnEnemies() const {
    _battle->enemy->SpawnWave();
    _battle->ShowWave();
}

// Each mode

Task<bool> GameFactory::CreateCampaignBattleAsync() {
    std::optional<LevelContainer> level = co_await Services().map.levels.GetLevelContainerAsync();
    if (!level || !CreateBattle<PVEBattle>(*std::move(level))) co_return false;
    SpawnEnemies();
    co_return true;
}

Task<bool> GameFactory::CreateTutorialBattleAsync() {
    const auto tutorial = co_await Services().assetLoader.LoadAsync<TutorialLevelStaticData>("TutorialLevelStaticData");
    if (!tutorial) co_return false;
    const auto battle = CreateBattle<TutorialBattle>(LevelContainer(tutorial.Asset()));
    if (!battle) co_return false;
    SpawnEnemies();
    if (!battle->SpawnRobots(tutorial.Asset())) {
        LogError("the first battle needs more robots than its level has");
        co_return false;
    }
    battle->StartBattle();
    co_return true;
}

Task<bool> GameFactory::CreateTournamentBattleAsync() {
    const ITournamentService* const tournament = Services().battles.tournament;
    if (!CreateBattle<TournamentBattle>(co_await Services().map.levels.GetTournamentLevelContainerAsync()))
        co_return false;
    // Who chooses his defence sees no enemies.
    if (!tournament || tournament->BattleSceneMode() == TournamentBattleSceneMode::Battle) SpawnEnemies();
    co_return true;
}

// These two show their enemies from their own windows.
Task<bool> GameFactory::CreateTowerBattleAsync() {
    ITowerService* const towers = Services().battles.towers;
    if (!towers) co_return false;
    std::optional<LevelContainer> level = co_await towers->GetCurrentLevelContainerAsync();
    co_return level&& CreateBattle<TowerBattle>(*std::move(level));
}
Task<bool> GameFactory::CreateBossFightBattleAsync() {
    IBossFightService* const bossFight = Services().battles.bossFight;
    if (!bossFight) co_return false;
    std::optional<LevelContainer> level = co_await bossFight->GetCurrentLevelContainerAsync();
    if (!level) LogError("Boss fight battle creation failed: level container is null");
    co_return level&& CreateBattle<BossFightBattle>(*std::move(level));
}

} // namespace vettle
