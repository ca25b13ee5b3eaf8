#include "Services/League/TournamentService.h"

#include "Platform/Backend/LeagueClient.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Model/PlatformActions.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/DailyStreakActions.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/MatchmakingActions.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettingActions.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

TournamentService::TournamentService(TournamentLeagueClient& league, ICustomAppStateManager& appState,
                                     UpdateService& update, ProgressionEventHub& hub, BackendClient& backend)
    : _league(league), _hub(hub), _backend(backend) {
    using Self = TournamentService;
    _subscriptions.push_back(appState.onSessionStarted.Listen<&Self::UpdateState>(*this));
    _subscriptions.push_back(league.league.connectionChanged.Listen<&Self::UpdateState>(*this));
    _subscriptions.push_back(league.league.seasonPhaseChanged.Listen<&Self::UpdateState>(*this));
    _subscriptions.push_back(update.onUpdate.Listen<&Self::RequestAvatarUpdateIfOutdated>(*this));
    _subscriptions.push_back(hub.Listen<TournamentFeatureUnlockedEventMessage, &Self::UpdateState>(*this));
    _subscriptions.push_back(hub.Listen<TournamentPrepareBattleDoneEventMessage, &Self::OnBattlePrepared>(*this));
    league.league.ApplyToDivisions([this](DivisionModelBase& division) { ObserveDivision(division); });
}

// The session and its division outlive this service, so they must not keep a pointer to it.
TournamentService::~TournamentService() {
    _league.league.ApplyToDivisions([](DivisionModelBase& division) {
        if (auto* const followed = dynamic_cast<TournamentDivisionModel*>(&division))
            followed->SetClientListener(nullptr);
    });
    _league.league.ApplyToDivisions(nullptr);
}

void TournamentService::ResetState() {
    _isHudOpeningRequired = false;
    _opponent = {};
}

void TournamentService::ObserveDivision(DivisionModelBase& division) {
    auto* const followed = dynamic_cast<TournamentDivisionModel*>(&division);
    if (!followed) return;
    followed->SetClientListener(this);
    _avatarCheckInterval = followed->avatarsSynchCheckRate;
    RaiseDivisionModifiedAsync();
}

// Without a session, the state of the league is unknown and stays as it is. The next session may belong to a later
// season; then listeners first learn that the old season has ended.
void TournamentService::UpdateState() {
    if (_league.league.Connection() == DivisionConnection::NoSession) return;
    const std::optional<int> season = CurrentSeason();
    const bool isOtherSeason = std::exchange(_season, season) != season;
    if (isOtherSeason && _eventState == TournamentEventState::Active)
        SetEventState(TournamentEventState::NoActiveEvent);
    SetEventState(ReadState());
}

void TournamentService::SetEventState(TournamentEventState state) {
    if (std::exchange(_eventState, state) != state) onEventStateChanged.Raise(state);
}

TournamentEventState TournamentService::ReadState() const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player || !player->ActiveConfig() || !player->Config().globalOptions->IsTournamentEntranceEnabled(*player))
        return TournamentEventState::Disabled;
    const TournamentDivisionClientState* const state = State();
    if (!state) return TournamentEventState::NoActiveEvent;
    if (!state->tournamentFeatureUnlocked) return TournamentEventState::Locked;
    const bool isOngoing = _league.league.SeasonPhase() == DivisionSeasonPhase::Ongoing &&
                           _league.league.Connection() == DivisionConnection::DivisionActive;
    const TournamentDivisionModel* const division = Division();
    return isOngoing && division && division->rewardsInfo ? TournamentEventState::Active
                                                          : TournamentEventState::NoActiveEvent;
}

// Waits a frame, so that listeners see the model after the whole change.
Task<> TournamentService::RaiseDivisionModifiedAsync() {
    co_await NextFrame();
    onDivisionModified.Raise();
}

TournamentDivisionModel* TournamentService::Division() const { return _league.Division(); }

const TournamentDivisionClientState* TournamentService::State() const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    return player ? player->TournamentState() : nullptr;
}

const TournamentDivisionParticipantState* TournamentService::FindParticipant() const {
    const TournamentDivisionClientState* const state = State();
    TournamentDivisionModel* const division = Division();
    return state && division ? division->TryGetParticipant(state->currentDivisionParticipantIdx) : nullptr;
}

const TournamentDivisionParticipantState* TournamentService::FindOpponent() const {
    const TournamentDivisionClientState* const state = State();
    TournamentDivisionModel* const division = Division();
    return state && state->activeBattle && division
               ? division->TryGetParticipant(state->activeBattle->enemyParticipantId)
               : nullptr;
}

void TournamentService::OnBattlePrepared() {
    const TournamentDivisionParticipantState* const opponent = FindOpponent();
    _opponent = opponent ? opponent->playerAvatar : nullptr;
}

const TournamentDivisionParticipantAvatar* TournamentService::FindCurrentOpponent() const {
    if (_opponent) return &*_opponent;
    // The battle was prepared before the game was restarted.
    const TournamentDivisionParticipantState* const opponent = FindOpponent();
    return opponent && opponent->playerAvatar ? &*opponent->playerAvatar : nullptr;
}

const TournamentPlayerDivisionHistoryEntry* TournamentService::FindUnclaimedReward() const {
    const TournamentDivisionClientState* const state = State();
    if (!state) return nullptr;
    const PlayerModel& player = _backend.Player();
    const EpochTime limit = player.Now() - player.Config().globalOptions->tournamentClaimOldRewardsTimeLimit;
    for (const Owned<TournamentPlayerDivisionHistoryEntry>& season : state->historicalDivisions) {
        const TournamentDivisionPlayerRewards* const rewards = season ? season->TournamentRewards() : nullptr;
        if (rewards && !rewards->isClaimed && season->divisionEndTime > limit) return &*season;
    }
    return nullptr;
}

Caught<TournamentRewardsClaimedMessage>
TournamentService::ClaimReward(const TournamentPlayerDivisionHistoryEntry& season) {
    ClaimPastDivisionAction claim;
    claim.divisionId = season.divisionId;
    const auto claimed = ExecuteAndCatch<TournamentRewardsClaimedMessage>(_backend, _hub, claim);
    if (claimed) RaiseDivisionModifiedAsync();
    return claimed;
}

bool TournamentService::IsDailyRewardAvailable() const {
    const TournamentDivisionClientState* const state = State();
    return state && state->dailyStreak && state->dailyStreak->IsClaimAvailable();
}

std::optional<int> TournamentService::CurrentSeason() const {
    const TournamentDivisionModel* const division = Division();
    return division ? std::optional(division->divisionIndex.season) : std::nullopt;
}

bool TournamentService::IsNewSeasonNotificationNeeded() const {
    const TournamentDivisionClientState* const state = State();
    const std::optional<int> season = CurrentSeason();
    return state && state->notificationsState && season &&
           state->notificationsState->lastShownNewSeasonNotification != season;
}

void TournamentService::SetSeasonNotificationToOpened() {
    const std::optional<int> season = CurrentSeason();
    if (!season) return;
    (void)_backend.ExecuteAction(PlayerSetLastShownNewSeasonNotification(*season));
    RaiseDivisionModifiedAsync();
}

bool TournamentService::TryConsumeFirstTimeSeasonOpen() {
    if (!IsNewSeasonNotificationNeeded() || _eventState != TournamentEventState::Active) return false;
    SetSeasonNotificationToOpened();
    return true;
}

bool TournamentService::TryConsumeFirstInfoPopupOpen() {
    const TournamentDivisionClientState* const state = State();
    if (!state || !state->notificationsState || state->notificationsState->isInfoPopupShown) return false;
    (void)_backend.ExecuteAction(PlayerSetIsTournamentInfoShown(true));
    return true;
}

void TournamentService::TryStartDailyStreak() {
    const TournamentDivisionClientState* const state = State();
    if (!state || !state->dailyStreak || !state->dailyStreak->CanStartProgression()) return;
    (void)_backend.ExecuteAction(PlayerStartTournamentDailyStreakProgression());
    onDailyStreakStarted.Raise();
}

void TournamentService::RefreshJournalVisitTime() {
    (void)_backend.ExecuteAction(PlayerRefreshTournamentBattleJournalVisitTimeAction());
}

// Other players fight against the defenders stored in the division. This requests an update if the defenders or the
// player's name have changed.
void TournamentService::RequestAvatarUpdateIfOutdated() {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (_avatarCheckInterval == ModelDuration() || !player) return;
    const EpochTime now = player->Now();
    if (!_lastAvatarCheck) _lastAvatarCheck = now;
    if (now - *_lastAvatarCheck <= _avatarCheckInterval) return;
    _lastAvatarCheck = now;
    if (IsAvatarOutdated()) _league.RequestUpdateTournamentLeagueAvatar();
}

bool TournamentService::IsAvatarOutdated() const {
    const TournamentDivisionParticipantState* const self = FindParticipant();
    if (!self || !self->playerAvatar) return false;
    const DefenceSquadSnapshot defenders = GetTournamentDefenceFullSquadData(_backend.Player(), false);
    return defenders.result == PlayerGetFullSquadDataResult::Success &&
           (defenders.squad != self->playerAvatar->squadData ||
            self->playerAvatar->displayName != _backend.Player().playerName);
}

} // namespace vettle
