#include "Gameplay/BattleViews/GameFactory.h"

#include "Gameplay/BattleViews/BattleMode.h"
#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Battles/AiService.h"
#include "Services/Battles/AutoplayService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

GameFactory::GameFactory(Device& device) : _tracker(device.productAnalytics, device.clock) {}

void GameFactory::LeaveBattle() {
    if (_battle) _battle->Dispose();
    _battle = nullptr;
    _quitting.End();
}

// Some battles count as lost when the game quits, and this result must be saved.
void GameFactory::OnApplicationQuit() const {
    _battle->OnApplicationQuit();
    Services().backend.Connection().Save();
}

bool GameFactory::CreateBattle(BattleMode& mode, LevelContainer level) {
    LeaveBattle();
    GameServices& services = Services();
    const SharedGameConfig& config = services.backend.Player().Config();
    const LevelModes kind = services.map.GetCurrentLevelMode();
    const BattleModeConfig* const modeConfig = config.battleModesConfig.Find(kind);
    if (!modeConfig) {
        LogError(Format("No battle mode config defined for {0}", kind));
        return false;
    }
    // Both seeds come from the clock at the same moment. The battle's seed is inverted so that they differ.
    const std::int32_t battleSeed = seed.value_or(~services.ai.GetRandomSeedForLevelMode(LevelModes::PVE));
    const std::int32_t robotsSeed = aiSeed.value_or(services.ai.GetRandomSeedForLevelMode(kind));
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
                                          .texts = &services.localization,
                                          .map = &services.map,
                                          .hub = &services.hub,
                                          .tracker = &_tracker};
    const bool isFirstMoveForced =
        modeConfig->isForcedUserFirstMoveEnabled && services.autoplay.IsAutoplayTutorialConditionMet(kind);
    _battle = mode.Create(surroundings, std::move(level), {*modeConfig, robotsSeed, isFirstMoveForced});
    _quitting = Loop::Current().application.quitting.Listen<&GameFactory::OnApplicationQuit>(*this);
    PlayMusic();
    _battle->Initialize();
    return mode.SetUp(*_battle);
}

void GameFactory::PlayMusic() const {
    const BattleMusic music = _battle->GetMusic();
    if (music.music) Services().audio.PlayMusicAsync(*music.music);
    if (music.ambience) Services().audio.PlayAmbienceAsync(*music.ambience);
}

} // namespace vettle
