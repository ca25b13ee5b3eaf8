#include "Features/Start/States/BattleState.h"

#include "Features/Battle/SelectionRobotWindowBase.h"
#include "Features/Start/PresentationPopups.h"
#include "Gameplay/BattleViews/BattleSounds.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Battles/BattleServices.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Services/Sound/AudioService.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

UIId ScreenOf(LevelModes mode) {
    switch (mode) {
    case LevelModes::PVE: return UIId::SagaSelectionRobotWindow;
    case LevelModes::Tutorial: return UIId::SagaBattleHudWindow;
    case LevelModes::Tournament:
        return Services().battles.tournament->BattleSceneMode() == TournamentBattleSceneMode::RobotSelection
                   ? UIId::TournamentDefenceSelectionRobotWindow
                   : UIId::TournamentSelectionRobotWindow;
    case LevelModes::Tower: return UIId::TowerMenuWindow;
    case LevelModes::BossFight: return UIId::BossFightWindow;
    }
    return UIId::None;
}

// Empty when no tower is selected. The request for its tutorial counts once.
std::any TakeTowerMenuWindowParameters() {
    ITowerService* const towers = Services().battles.towers;
    const auto selection = towers ? towers->TryGetCurrentSelection() : std::nullopt;
    if (!selection || selection->towerId.empty()) return {};
    const bool isTutorialRequested = towers->IsTutorialRequestedForTower(selection->towerId);
    towers->ResetTutorialRequest();
    return TowerMenuWindowParameters{selection->towerId, selection->roomIndex, 0, isTutorialRequested};
}

// Stays until it is pressed, even when the player has left the battle.
Task<> ShowBattleIsMissingAsync() { co_await ShowNoInternetConnectionPopupAsync({}); }

} // namespace

Task<> BattleState::ReleaseAsync() {
    co_await OpenScreenAsync();
    const Task<> sounds = LoadBattleSoundsAsync(); // meanwhile
    if (!co_await CreateBattleAsync()) {
        co_await ShowBattleIsMissingAsync();
        // What the data lacks doesn't come by asking once more.
        if (!co_await CreateBattleAsync()) co_return Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    }
    co_await SetupRobotSelectionAsync();
    co_await sounds;
    LiftCurtain();
}

void BattleState::Stop() {
    Services().battles.gameFactory->LeaveBattle();
    Services().audio.RequestUnloadPossibleClips();
}

Task<> BattleState::OpenScreenAsync() {
    const LevelModes mode = Services().map.GetCurrentLevelMode();
    const UIId screen = ScreenOf(mode);
    if (screen == UIId::None) {
        LogError(Format("Unknown level mode: {0}. Cannot find corresponding screen.", mode));
        co_return;
    }
    WindowPayload payload;
    if (mode == LevelModes::Tower) payload.parameter = TakeTowerMenuWindowParameters();
    co_await Services().ui.OpenWindowWithLoadingScreenAsync(screen, std::move(payload));
}

Task<bool> BattleState::CreateBattleAsync() {
    if (co_await Services().battles.gameFactory->CreateBattleAsync() == LoadStatus::Failed) co_return false;
    Services().cameras.ChangeVirtualCamera(CameraType::BattleCamera);
    co_return true;
}

// The other modes' screens choose the robots later, or not at all.
Task<> BattleState::SetupRobotSelectionAsync() {
    const UIId screen = ScreenOf(Services().map.GetCurrentLevelMode());
    auto* const opened = dynamic_cast<SelectionRobotWindowBase*>(Services().ui.GetOpenedWindow(screen));
    if (!opened) co_return;
    const Handle<SelectionRobotWindowBase> selection(*opened);
    co_await selection->ShowSelectionRobotWindowAsync();
    if (selection) selection->AutoSetUpUnits();
}

} // namespace vettle
