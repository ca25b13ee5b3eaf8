#include "Features/Battle/BattleFinish.h"

#include "Features/Battle/BattleResultWindow.h"
#include "Features/Start/States/BattleState.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Scene/GameStateMachine.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

Task<> ShowSagaDialogueAsync(bool isVictory) {
    const MapService& map = Services().map;
    if (map.GetCurrentLevelMode() != LevelModes::PVE) return Loop::Current().NextTurn();
    return Services().narrative.ShowPostBattleDialogueAsync(
        map.GetCurrentMapType(), map.GetCurrentMapDifficulty(), map.GetCurrentLevelIndex(),
        isVictory ? MapDialogueType::PostBattleWin : MapDialogueType::PostBattleLose);
}

// Without rewards the battle could not be recorded, so there is no result either.
Task<> ShowSagaResultAsync(BattleEnd end) {
    if (end.rewards.rewards.IsNull()) {
        co_await ShowErrorPopup().AwaitClosed();
        co_return Services().states.Enter<LoadLevelState>(SceneName::Map);
    }
    WindowPayload payload{.parameter = BattleResultParameters{end.progress, std::move(end.rewards.rewards)}};
    payload.uiId = end.isVictory ? UIId::VictoryWindow : UIId::DefeatWindow;
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<BattleResultWindow>(std::move(payload));
}

// Later modes add their row.
struct ModeFinish {
    Task<> (*showDialogueAsync)(bool isVictory);
    Task<> (*showResultAsync)(BattleEnd end);
};
ModeFinish FinishOf(LevelModes /*mode*/) { return {ShowSagaDialogueAsync, ShowSagaResultAsync}; }

} // namespace

// Whatever fails, the player must not be left in a battle that is over. He may have gone himself.
Task<> ShowBattleResultAsync(BattleEnd end) {
    const ModeFinish finish = FinishOf(Services().map.GetCurrentLevelMode());
    bool hasFailed = false;
    try {
        co_await finish.showDialogueAsync(end.isVictory);
        co_await finish.showResultAsync(end);
    } catch (const Cancelled&) {
        hasFailed = true;
    } catch (const std::exception&) {
        LogException(std::current_exception(), "showing the result of a battle");
        hasFailed = true;
    }
    if (hasFailed && Services().states.IsActive<BattleState>()) Services().states.Enter<LoadLevelState>(SceneName::Map);
}

void ShowBattleResult(const EventType::OnVictory& victory) {
    ShowBattleResultAsync({true, victory.progress, victory.rewards});
}
void ShowBattleResult(const EventType::OnDefeat& defeat) { ShowBattleResultAsync({false, 0, defeat.rewards}); }

} // namespace vettle
