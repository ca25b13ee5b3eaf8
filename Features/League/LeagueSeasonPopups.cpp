#include "Features/League/LeagueSeasonPopups.h"

#include "Features/Hub/HubWindow.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/League/LeagueSquads.h"
#include "Features/League/TournamentHUD.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/League/TournamentService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/Refusal.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

// Throws if the claim is refused. The player has received nothing then, and the workshop shows the pop-up again later.
Task<> ShowEndedAsync(TournamentPlayerDivisionHistoryEntry season) {
    Services().tooltips.DestroyCurrentTooltip();
    const Owned<TournamentPlayerDivisionHistoryEntry> shown(season);
    if (!co_await Services().popups.EnqueueLast<TournamentSeasonEndedPopup>({shown}).AwaitAnswer()) co_return;
    const auto claimed = Services().tournament.ClaimReward(season);
    if (!claimed) {
        ShowRefusal(claimed.outcome);
        throw std::runtime_error("the rewards of a league's season were refused");
    }
    co_await ShowRewardScreensAsync(claimed->granted);
}

Task<> ShowStartedAsync() {
    Services().tooltips.DestroyCurrentTooltip();
    const auto started = Services().popups.EnqueueLast<TournamentSeasonStartedPopup>();
    const auto isOn = [] { return Services().tournament.EventState() == TournamentEventState::Active; };
    const auto answer = co_await started.About({isOn}).AwaitClosed();
    if (answer.output) co_await OpenLeagueAsync();
}

std::optional<Task<>> TryShowSeasonPopup() {
    TournamentService& league = Services().tournament;
    if (const auto* const ended = league.FindUnclaimedReward()) return ShowEndedAsync(*ended);
    if (league.EventState() != TournamentEventState::Active || !league.TryConsumeFirstTimeSeasonOpen()) return {};
    return ShowStartedAsync();
}

void ListenToSeasons(Behaviour& workshop, std::function<void()> again) {
    const auto look = [again](const auto&...) { again(); };
    workshop.Listen(Services().league.onDivisionRewardReady, look);
    workshop.Listen(Services().tournament.onEventStateChanged, look);
    // a claim that the last session refused may succeed now
    workshop.Listen(Services().appState.onSessionStarted, look);
}

// If the player came from the hub, the hub opens below the league.
Task<> OpenHudAsync() {
    if (Services().hubRedirect.IsHubActive()) co_await Services().ui.OpenWindowWithLoadingScreenAsync<HubWindow>();
    co_await OpenLeagueAsync();
}

// Opens the league only while the curtain is down. Otherwise the player has already moved on, and the request is
// dropped. It is also dropped if the season has ended.
std::optional<Task<>> TryOpenHud() {
    const bool isRequested = Services().tournament.IsHudOpenPending() && !Services().curtain.ActiveSources().empty();
    Services().tournament.TryConsumeHudOpen();
    if (!isRequested) return {};
    return OpenHudAsync();
}

} // namespace

void TournamentSeasonEndedPopup::DoInitialize() {
    const TournamentDivisionPlayerRewards& rewards = *payload.entry->TournamentRewards();
    const int place = payload.entry->leaderboardPlacementIndex + 1;
    _placeText->text = Translate("league_season_place", place);
    const char* const medal = MedalFor(place);
    _cup->SetActive(medal);
    if (medal) _cup->sprite = std::string("trophy ") + medal;
    _cupText->text = std::to_string(place);
    _placementRewardsText->text = Translate("feature_tournament_for_n_position_text", place);
    _placementRewardsBlock->SetActive(!rewards.placementRewards.IsEmpty());
    ShowRewards(GetResolvedRewardsToView(rewards.rewards, Services().backend.Player()), *_baseRewardsContainer,
                TooltipAnchorPosition::MiddleBottom);
    ShowRewards(rewards.placementRewards, *_placementRewardsContainer, TooltipAnchorPosition::MiddleBottom);
    _robot->ShowFirstOf(Services().squads.GetSquadRobotContainers());
    _robot->SetIdleAnimation("Cheer");
    _claimButton->OnClick([this] {
        GivePressFeedback(GameSound::Claim);
        CloseWithResultAsync(true);
    });
    PressOnBackKey(*_claimButton);
}

void TournamentSeasonStartedPopup::DoInitialize() {
    if (const TournamentDivisionModel* const division = Services().tournament.Division())
        _durationNotificationComponent->SetEndTime(division->endingSoonStartsAt, division->endsAt);
    _robot->ShowFirstOf(Services().squads.GetSquadRobotContainers());
    _toTournamentButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        CloseWithResultAsync(true);
    });
    CloseOn(*_closeButton);
}

void RegisterLeagueSteps(WorkshopSteps& steps) {
    steps.Register({.step = WorkshopStep::Tournament, .tryStart = TryOpenHud, .isWindow = true});
    steps.Register({.step = WorkshopStep::TournamentSeason, .tryStart = TryShowSeasonPopup, .listen = ListenToSeasons});
}

} // namespace vettle
