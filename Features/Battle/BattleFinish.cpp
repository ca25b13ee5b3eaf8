#include "Features/Battle/BattleFinish.h"

#include "Features/Battle/BattleState.h"
#include "Features/Battle/UnseenVictory.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameStateMachine.h"
#include "UI/Notices/NotificationComposable.h"

namespace vettle {

// If the result can't be shown, the player still leaves the battle, unless they have already left it.
Task<> ShowBattleResultAsync(BattleEnd end, Duration resultDelay) {
    const auto quiet = Services().notices.Hold(); // the last blow often completes a task, and its notice has to wait
    const bool isLesson = Services().tutorial.IsTutorialActive();
    if (end.isVictory && isLesson && Services().map.GetCurrentLevelMode() == LevelModes::PVE)
        RememberVictory(end.progress);
    if (resultDelay > Duration()) {
        co_await Delay(resultDelay);
        if (!Services().states.IsActive<BattleState>()) co_return;
    }
    BattleMode* const mode = Services().battleModes.Current();
    bool hasFailed = !mode;
    try {
        if (mode) co_await mode->ShowResultAsync(std::move(end));
    } catch (const Cancelled&) {
        hasFailed = true;
    } catch (const std::exception&) {
        LogException(std::current_exception(), "showing the result of a battle");
        hasFailed = true;
    }
    if (!hasFailed || !Services().states.IsActive<BattleState>()) co_return;
    if (mode) co_return mode->Leave();
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
}

void ShowBattleResult(const EventType::OnVictory& victory, Duration resultDelay) {
    ShowBattleResultAsync({true, victory.progress, victory.isOutOfMoves, victory.rewards}, resultDelay);
}
void ShowBattleResult(const EventType::OnDefeat& defeat, Duration resultDelay) {
    ShowBattleResultAsync({false, 0, defeat.isOutOfMoves, defeat.rewards}, resultDelay);
}

} // namespace vettle
