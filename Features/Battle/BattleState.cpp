#include "Features/Battle/BattleState.h"

#include "Features/Battle/SelectionRobotWindowBase.h"
#include "Features/Start/PresentationPopups.h"
#include "Gameplay/BattleViews/BattleMode.h"
#include "Gameplay/BattleViews/BattleSounds.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Services/Sound/AudioService.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Windows/UIService.h"

namespace vettle {

// A function of its own, because the pop-up closes when nothing waits for it any more. So it stays until the player
// confirms it, even if the battle's scene closes before.
static Task<> ShowBattleLoadErrorAsync() { co_await ShowNoInternetConnectionPopupAsync({}); }

Task<> BattleState::ReleaseAsync() {
    BattleMode* const mode = Services().battleModes.Current();
    if (!mode) {
        LogError(Format("no battle mode is registered for {0}", Services().map.GetCurrentLevelMode()));
        co_return Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    }
    WindowPayload payload = mode->Screen();
    const UIId screen = payload.uiId;
    if (!co_await Services().ui.OpenWindowWithLoadingScreenAsync(screen, std::move(payload))) {
        ShowErrorPopup(); // opens over the workshop, since a scene without a window has no way out
        co_return Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    }
    if (!co_await CreateBattleAsync()) {
        co_await ShowBattleLoadErrorAsync();
        // If data is missing, a second attempt fails too.
        if (!co_await CreateBattleAsync()) co_return Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    }
    co_await SetupRobotSelectionAsync(screen);
    co_await *_sounds;
    LiftCurtain();
}

void BattleState::Stop() {
    Services().gameFactory.LeaveBattle();
    Services().audio.RequestUnloadPossibleClips();
}

Task<bool> BattleState::CreateBattleAsync() {
    BattleMode& mode = *Services().battleModes.Current();
    std::optional<LevelContainer> level = co_await mode.LoadBattleLevelAsync();
    if (!level) co_return false;
    std::set<Text> sounds = mode.GetEnemySounds(*level);
    if (!Services().gameFactory.CreateBattle(mode, *std::move(level))) co_return false;
    _sounds = LoadBattleSoundsAsync(std::move(sounds)); // loads while the battle is set up
    Services().cameras.ChangeVirtualCamera(CameraType::BattleCamera);
    co_return true;
}

// Some modes open a screen without a selection of robots.
Task<> BattleState::SetupRobotSelectionAsync(UIId screen) {
    auto* const opened = dynamic_cast<SelectionRobotWindowBase*>(Services().ui.GetOpenedWindow(screen));
    if (!opened) co_return;
    const Handle<SelectionRobotWindowBase> selection(*opened);
    co_await selection->ShowSelectionRobotWindowAsync();
    if (selection) selection->AutoSetUpUnits();
}

} // namespace vettle
