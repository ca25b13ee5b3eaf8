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
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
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

// At most one of each kind at a time, also when several things ask for them.
class SeasonPopups : public Guide {
public:
    bool TryShow() {
        TournamentService& league = Services().tournament;
        const bool isActive = league.EventState() == TournamentEventState::Active;
        if (!_ended.expired()) return true; // the next season waits for the farewell to the last one
        if (league.FindUnclaimedReward()) {
            ShowEndedAsync();
            return true;
        }
        if (!isActive || !league.TryConsumeFirstTimeSeasonOpen()) return false;
        ShowStartedAsync();
        return true;
    }

    // News of a season doesn't wait for its turn, only for a window that is just closing.
    void Tell() {
        _telling.Start([this] { return TellAsync(); });
    }

private:
    Task<> TellAsync() {
        co_await Until([] {
            const WindowBase* const top = Services().ui.GetOpenedWindow(Services().ui.GetTopOpenedWindow());
            return !top || top->GetState() != UIStateType::UIStateClosing;
        });
        if (Services().ui.IsTopWindow(UIId::WorkshopHUD)) TryShow();
    }

    // Refused, nothing was granted: it comes again when the player is back in the workshop.
    Task<> ShowEndedAsync() {
        const auto isOpen = std::make_shared<int>();
        _ended = isOpen;
        Services().tooltips.DestroyCurrentTooltip();
        const TournamentPlayerDivisionHistoryEntry season = *Services().tournament.FindUnclaimedReward();
        const Owned<TournamentPlayerDivisionHistoryEntry> shown(season);
        const auto answer = co_await Services().popups.EnqueueLast<TournamentSeasonEndedPopup>({shown}).AwaitClosed();
        if (!answer.output) co_return;
        const auto claimed = Services().tournament.ClaimReward(season);
        if (!claimed) {
            ShowRefusal(claimed.outcome);
            co_return;
        }
        co_await ShowRewardScreensAsync(claimed->granted);
        _ended.reset();
        Services().workshopSteps.GoOn();
    }

    Task<> ShowStartedAsync() {
        Services().tooltips.DestroyCurrentTooltip();
        const auto started = Services().popups.EnqueueLast<TournamentSeasonStartedPopup>();
        const auto isOn = [] { return Services().tournament.EventState() == TournamentEventState::Active; };
        const auto answer = co_await started.About({isOn}).AwaitClosed();
        if (answer.output)
            OpenLeagueAsync();
        else
            Services().workshopSteps.GoOn();
    }

    std::weak_ptr<int> _ended; // until the reward was claimed and seen
    Latest _telling;
};

// It opens while the curtain is down. Who is in the workshop already has gone his own way, and a season that is over by
// then is not asked for again.
bool IsHudRequested() {
    TournamentService& league = Services().tournament;
    const bool isRequested = league.IsHudOpenPending() && !Services().curtain.ActiveSources().empty();
    if (!isRequested) league.TryConsumeHudOpen();
    return isRequested;
}

// It lies over the hub for who came from there.
Task<> OpenHudAsync() {
    Services().tournament.TryConsumeHudOpen();
    if (Services().hubRedirect.IsHubActive()) co_await Services().ui.OpenWindowWithLoadingScreenAsync<HubWindow>();
    co_await OpenLeagueAsync();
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

void EnterLeagueSteps(WorkshopSteps& steps) {
    const auto seasons = std::make_shared<SeasonPopups>();
    steps.Enter({.step = WorkshopStep::Tournament, .tryIt = IsHudRequested, .openAsync = OpenHudAsync});
    steps.Enter({.step = WorkshopStep::TournamentSeason,
                 .tryIt = [seasons] { return seasons->TryShow(); },
                 .listen =
                     [seasons](Behaviour& workshop, const std::function<void()>& /*again*/) {
                         const auto tell = [seasons](const auto&...) { seasons->Tell(); };
                         workshop.Listen(Services().league.onDivisionRewardReady, tell);
                         workshop.Listen(Services().tournament.onEventStateChanged, tell);
                         workshop.Listen(Services().appState.onSessionStarted, tell); // the last one may have refused
                     }});
}

} // namespace vettle
