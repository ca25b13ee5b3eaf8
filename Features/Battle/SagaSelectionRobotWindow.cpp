#include "Features/Battle/SagaSelectionRobotWindow.h"

#include "Features/Battle/BattlePopups.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Gameplay/Battles/PVEBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

using BattlePtr = std::shared_ptr<PVEBattle>;

CampaignLevelTerms CurrentLevel() {
    const MapService& map = Services().map;
    CampaignLevelTerms terms;
    terms.sectorType = map.GetCurrentMapType();
    terms.levelIndex = map.GetCurrentLevelIndex();
    terms.difficulty = map.GetCurrentMapDifficulty();
    return terms;
}

// Gives the battle its rewards and power. The battle needs them before it can start.
Task<bool> SetBattlePlanAsync(BattlePtr battle) {
    const std::optional<LevelContainer> level = co_await Services().map.levels.GetLevelContainerAsync();
    if (!battle || !level) {
        LogError("a level of the campaign has no battle");
        co_return false;
    }
    const auto win = Services().map.CalculatePveLevelRewards(*level);
    battle->SetBattlePlan(win, win, win, Services().map.CalculatePveLevelDefeatRewards(*level), level->power);
    co_return true;
}

Task<> ShowErrorAndReturnToMapAsync() {
    co_await ShowSynchronizationErrorPopup().AwaitClosed();
    Services().states.Enter<LoadLevelState>(SceneName::Map);
}

Task<> StartSagaBattleAsync(BattlePtr battle) {
    const bool isPlanned = co_await SetBattlePlanAsync(battle);
    if (!isPlanned || !battle->TryStartBattle()) {
        ShowErrorAndReturnToMapAsync();
        co_return;
    }
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<SagaBattleHudWindow>();
    Services().events.Raise(EventType::OnStartBattle{});
}

Task<> SkipSagaBattleAsync(BattlePtr battle) {
    const bool isPlanned = co_await SetBattlePlanAsync(battle);
    const auto result = isPlanned ? battle->TrySkipBattle() : std::nullopt;
    if (!result) {
        ShowErrorAndReturnToMapAsync();
        co_return;
    }
    Services().events.Raise(EventType::OnStartBattle{.isSkipped = true});
    battle->Skip(result->isVictory, {.rewards = result->consumedRewards, .tournament = nullptr});
}

} // namespace

void SagaSelectionRobotWindow::OnStateOpening() {
    SelectionRobotWindowBase::OnStateOpening();
    Services().analytics.HandleScreenShow("pre_battle_screen", "level_info_popup");
    _infoButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        _rewardsPanelComponent->OpenPanel();
    });
}

Task<> SagaSelectionRobotWindow::ConfirmSelectionAsync() {
    return StartSagaBattleAsync(std::dynamic_pointer_cast<PVEBattle>(GetBattle()));
}

Task<> SagaSelectionRobotWindow::SkipBattleAsync() {
    return SkipSagaBattleAsync(std::dynamic_pointer_cast<PVEBattle>(GetBattle()));
}

bool SagaSelectionRobotWindow::IsSkipBattlePossible() const {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player && SagaActiveBattle::IsSkipPossible(*player, CurrentLevel());
}

bool SagaSelectionRobotWindow::CloseTopPanel() {
    if (!_rewardsPanelComponent->IsPanelActive()) return SelectionRobotWindowBase::CloseTopPanel();
    _rewardsPanelComponent->ClosePanel();
    return true;
}

void SagaSelectionRobotWindow::OnBackButtonClicked() { AskToLeaveFor(SceneName::Map, "leave_selection_question"); }

void SagaSelectionRobotWindow::OnHomeButton() { AskToLeaveFor(SceneName::Workshop, "go_home_question"); }

void SagaSelectionRobotWindow::AskToLeaveFor(SceneName scene, const char* question) {
    if (Services().input.GetInputState())
        Services().analytics.HandleScreenShow("exit_confirmation_popup", "pre_battle_screen");
    AskToLeave([scene] { Services().states.Enter<LoadLevelState>(scene); }, question);
}

} // namespace vettle
