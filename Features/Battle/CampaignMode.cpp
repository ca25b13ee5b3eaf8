#include "Features/Battle/CampaignMode.h"

#include "Features/Battle/BattleResultWindow.h"
#include "Gameplay/Battles/TutorialBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/SceneLoader.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {
namespace {

// Null rewards mean that the result could not be saved. The player then sees an error instead.
Task<> ShowSagaResultAsync(BattleEnd end, std::optional<BattlePlace> place) {
    if (end.rewards.rewards.IsNull()) {
        co_await ShowErrorPopup().AwaitClosed();
        co_return Services().states.Enter<LoadLevelState>(SceneName::Map);
    }
    WindowPayload payload{.parameter =
                              BattleResultParameters{end.progress, std::move(end.rewards.rewards), std::move(place)}};
    payload.uiId = end.isVictory ? UIId::VictoryWindow : UIId::DefeatWindow;
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<BattleResultWindow>(std::move(payload));
}

BattlePlace CurrentLevelPlace() {
    const MapService& map = Services().map;
    return {std::to_string(map.GetCurrentMapIndex() + 1) + "-" + std::to_string(map.GetCurrentLevelIndex()),
            map.GetLevelFrames().GetLevelFrame(LevelState::Completed, map.GetCurrentMapDifficulty()).String(),
            Format("{0}", map.GetCurrentMapType())};
}

// Returns to the workshop if the next lesson starts there, or if the player saw the result there. Otherwise returns to
// the map.
void LeaveToMap() {
    using enum TutorialType;
    const ITutorialService& tutorial = Services().tutorial;
    const auto isBetween = [&](TutorialType done, TutorialType next) {
        return tutorial.IsTutorialCompleted(done) && !tutorial.IsTutorialCompleted(next);
    };
    const bool goesToWorkshop = isBetween(Workshop_1, Workshop_2) || isBetween(Workshop_2, Workshop_3) ||
                                Services().sceneLoader.CurrentScene() == SceneName::Workshop;
    Services().states.Enter<LoadLevelState>(goesToWorkshop ? SceneName::Workshop : SceneName::Map);
}

} // namespace

Task<std::optional<LevelContainer>> CampaignMode::LoadBattleLevelAsync() {
    return Services().map.levels.GetLevelContainerAsync();
}

std::shared_ptr<Battle> CampaignMode::Create(BattleSurroundings surroundings, LevelContainer level,
                                             const BattleStartParams& params) {
    return std::make_shared<PVEBattle>(std::move(surroundings), std::move(level), params);
}

Task<> CampaignMode::ShowResultAsync(BattleEnd end) {
    const MapService& map = Services().map;
    co_await Services().narrative.ShowPostBattleDialogueAsync(
        map.GetCurrentMapType(), map.GetCurrentMapDifficulty(), map.GetCurrentLevelIndex(),
        end.isVictory ? MapDialogueType::PostBattleWin : MapDialogueType::PostBattleLose);
    co_await ShowSagaResultAsync(std::move(end), CurrentLevelPlace());
}

void CampaignMode::Leave() { LeaveToMap(); }

// The first battle

Task<std::optional<LevelContainer>> TutorialMode::LoadBattleLevelAsync() {
    _level = co_await Services().assetLoader.LoadAsync<TutorialLevelStaticData>("TutorialLevelStaticData");
    if (!_level) co_return std::nullopt;
    co_return LevelContainer(_level.Asset());
}

std::shared_ptr<Battle> TutorialMode::Create(BattleSurroundings surroundings, LevelContainer level,
                                             const BattleStartParams& params) {
    return std::make_shared<TutorialBattle>(std::move(surroundings), std::move(level), params);
}

bool TutorialMode::SetUp(Battle& battle) {
    BattleMode::SetUp(battle);
    auto& tutorial = static_cast<TutorialBattle&>(battle);
    if (!tutorial.SpawnRobots(_level.Asset())) {
        LogError("the first battle needs more robots than its level has");
        return false;
    }
    tutorial.StartBattle();
    return true;
}

Task<> TutorialMode::ShowResultAsync(BattleEnd end) {
    co_await Loop::Current().NextFrameStart();
    co_await ShowSagaResultAsync(std::move(end), {});
}

void TutorialMode::Leave() {
    ITutorialService& tutorial = Services().tutorial;
    if (!tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1))
        tutorial.CompleteTutorial(TutorialType::Tutorial_Phase_1);
    LeaveToMap();
}

} // namespace vettle
