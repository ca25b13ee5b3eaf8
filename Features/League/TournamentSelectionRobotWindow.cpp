#include "Features/League/TournamentSelectionRobotWindow.h"

#include "Features/Battle/BattlePopups.h"
#include "Features/League/LeagueMode.h"
#include "Features/League/LeagueSquads.h"
#include "Features/League/TournamentBattleHudWindow.h"
#include "Gameplay/Battles/TournamentBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/League/TournamentService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/Subject.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

using AttackPtr = std::shared_ptr<TournamentBattle>;

Task<> ShowErrorAndReturnToLeagueAsync() {
    co_await ShowErrorPopup({}, Translate("league_error_start")).AwaitClosed();
    LeagueMode::ReturnToLeague();
}

Task<> StartLeagueBattleAsync(AttackPtr battle) {
    if (!battle || !battle->TryStartBattle()) {
        ShowErrorAndReturnToLeagueAsync();
        co_return;
    }
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<TournamentBattleHudWindow>();
    Services().events.Raise(EventType::OnStartBattle{});
}

void GoHome() {
    Services().hubRedirect.SetActive(false);
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
}

} // namespace

void TournamentSelectionRobotWindow::OnStateOpening() {
    SelectionRobotWindowBase::OnStateOpening();
    _playerNameText->text = Services().backend.Player().playerName.String();
    _enemyNameText->text = NameOf(Services().tournament.FindCurrentOpponent());
    const Handle<TournamentSelectionRobotWindow> window(*this);
    CloseWithAsync(
        {LeagueMode::IsAttackInCurrentSeason, "league_season_over_before_fight"},
        [window] { return !window || window->GetState() == UIStateType::UIStateClosing; },
        [window] {
            window->Close();
            LeagueMode::ReturnToLeague();
        });
}

Task<> TournamentSelectionRobotWindow::ConfirmSelectionAsync() {
    return StartLeagueBattleAsync(std::dynamic_pointer_cast<TournamentBattle>(GetBattle()));
}

// Tries the action with any robot, since the answer does not depend on the selection.
bool TournamentSelectionRobotWindow::IsSkipBattlePossible() const {
    const RobotContainers robots = Services().robots.GetRobotContainers();
    if (robots.empty() || !Services().backend.PlayerUnchecked()) return false;
    return Services().backend.DryExecuteAction(TournamentLeagueSkipBattleAction(
               {robots.front()->skeletonModule->TemplateId()})) == ActionResult::Success;
}

Task<> TournamentSelectionRobotWindow::SkipBattleAsync() {
    const auto battle = std::dynamic_pointer_cast<TournamentBattle>(GetBattle());
    const Owned<TournamentBattleResult> result = battle ? battle->TrySkipBattle() : nullptr;
    if (!result) {
        ShowErrorAndReturnToLeagueAsync();
        co_return;
    }
    Services().events.Raise(EventType::OnStartBattle{.isSkipped = true});
    battle->Skip(result->isPlayerWinner, {.rewards = result->metaRewards, .tournament = result});
}

void TournamentSelectionRobotWindow::OnBackButtonClicked() {
    AskToLeave(LeagueMode::ReturnToLeague, "league_leave_selection_question");
}

void TournamentSelectionRobotWindow::OnHomeButton() { AskToLeave(GoHome, "go_home_question"); }

// The defenders

RobotContainers TournamentDefenceSelectionRobotWindow::SelectRobotContainers() const {
    RobotContainers robots;
    const TournamentDivisionClientState* const state = Services().tournament.State();
    if (state && state->defenceSquad)
        for (const Text& id : state->defenceSquad->robots)
            if (const auto robot = Services().robots.GetRobotContainerById(id)) robots.push_back(robot);
    if (!robots.empty()) return robots;
    LogError("Error: No robots in tournament defence squad. Make sure tournament league was joined correctly");
    return SelectionRobotWindowBase::SelectRobotContainers();
}

void TournamentDefenceSelectionRobotWindow::AutoSetUpUnits() {
    // The player's own squad doesn't count here, so robots that don't defend have no squad bonus.
    for (const auto& robot : Services().robots.GetRobotContainers()) robot->isInSquad = false;
    SelectionRobotWindowBase::AutoSetUpUnits();
    OpenPermanentRobotList();
}

// If no robot is selected, the action is refused and the old defenders stay.
Task<> TournamentDefenceSelectionRobotWindow::ConfirmSelectionAsync() {
    if (std::exchange(_isSaved, true)) return NextFrame();
    List<Text> defenders = Empty;
    for (const auto& robot : Services().robots.selectedRobots | std::views::take(GameConfig::MaxUnitsInTeam))
        defenders.Add(robot->Id());
    (void)Services().backend.ExecuteAction(SetTournamentDefenceSquadAction(std::move(defenders)));
    LeagueMode::ReturnToLeague();
    return NextFrame();
}

void TournamentDefenceSelectionRobotWindow::OnRobotListClosed() { ConfirmSelectionAsync(); }

void TournamentDefenceSelectionRobotWindow::OnBackButtonClicked() {
    AskToLeave(LeagueMode::ReturnToLeague, "league_leave_defence_question");
}

void TournamentDefenceSelectionRobotWindow::OnHomeButton() { AskToLeave(GoHome, "league_leave_defence_question"); }

} // namespace vettle
