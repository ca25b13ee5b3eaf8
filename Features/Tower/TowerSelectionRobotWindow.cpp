#include "Features/Tower/TowerSelectionRobotWindow.h"

#include "Features/Battle/BattlePopups.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/Tower/TowerService.h"
#include "Gameplay/Battles/TowerBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Windows/TransitionBackground.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

void LeaveToTowerMenu() { Towers().ReturnToMenu(TransitionBackgroundVisualType::Battle); }

Task<> ShowErrorAndReturnToTowerAsync(std::string problem) {
    LogError(problem + ". Redirecting to tower menu");
    co_await ShowErrorPopup().AwaitClosed();
    LeaveToTowerMenu();
}

Task<> StartTowerBattleAsync(std::shared_ptr<TowerBattle> battle) {
    for (const auto& robot : Services().robots.selectedRobots) robot->ResetSkillsCooldown();
    if (!battle || !battle->TryStartBattle()) {
        ShowErrorAndReturnToTowerAsync("StartTowerBattleAction Failed");
        co_return;
    }
    const auto hud = co_await Services().ui.OpenWindowWithLoadingScreenAsync<SagaBattleHudWindow>(
        {.uiId = UIId::TowerBattleHudWindow});
    if (!hud) {
        ShowErrorAndReturnToTowerAsync("Failed to open TowerBattleHudWindow");
        co_return;
    }
    Services().events.Raise(EventType::OnStartBattle{});
}

} // namespace

void TowerSelectionRobotWindow::OnStateOpening() {
    SelectionRobotWindowBase::OnStateOpening();
    const TowerService& towers = Towers();
    const auto& room = towers.Selected();
    const int count = room ? GetTowerRoomCount(Services().backend.Player().Config(), room->towerId) : 1;
    _roomName->text =
        Translate("txt_room_with_progress", towers.TryGetChallengeRoomNumber().value_or(1), std::max(1, count));
}

// The robots of the previous room may still be selected.
void TowerSelectionRobotWindow::AutoSetUpUnits() {
    Services().robots.selectedRobots.clear();
    SelectionRobotWindowBase::AutoSetUpUnits();
}

Task<> TowerSelectionRobotWindow::ConfirmSelectionAsync() {
    return StartTowerBattleAsync(std::dynamic_pointer_cast<TowerBattle>(GetBattle()));
}

bool TowerSelectionRobotWindow::IsSkipBattlePossible() const {
    const auto& room = Towers().Selected();
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return room && player && TowerActiveBattle::IsSkipPossible(*player, room->towerId);
}

Task<> TowerSelectionRobotWindow::SkipBattleAsync() {
    const auto battle = std::dynamic_pointer_cast<TowerBattle>(GetBattle());
    const auto result = battle ? battle->TrySkipBattle() : std::nullopt;
    if (!result) {
        Close();
        ShowErrorAndReturnToTowerAsync("SkipTowerBattleAction Failed");
        co_return;
    }
    Services().events.Raise(EventType::OnStartBattle{.isSkipped = true});
    battle->Skip(result->isVictory, {.rewards = result->consumedRewards, .tournament = nullptr});
}

void TowerSelectionRobotWindow::OnHomeButton() { AskToLeave(LeaveToTowerMenu, "leave_tower_selection_question"); }

} // namespace vettle
