#include "Features/League/TournamentHUD.h"

#include "Features/Hub/FeatureUnlockProgress.h"
#include "Features/League/LeagueSquads.h"
#include "Features/League/TournamentMatchmakingWindow.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/League/TournamentService.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowMusic.h"

namespace vettle {

void PodiumStep::Show(const TournamentDivisionParticipantState* participant, int cupsToGo, float lift) {
    SetActive(participant);
    if (!participant) return;
    anchoredPosition = *anchoredPosition + Vector3(0, lift - std::exchange(_lift, lift));
    _placeText->text = std::to_string(participant->sortOrderIndex + 1);
    _cupIcon->SetActive(cupsToGo > 0);
    _toGoText->SetActive(cupsToGo > 0);
    _toGoText->text = Translate("league_cups_to_go", cupsToGo);
    RobotContainers squad = CreateSquad(AvatarOf(*participant));
    if (_member < std::ssize(squad)) std::swap(squad.front(), squad[static_cast<std::size_t>(_member.Get())]);
    _robot->ShowFirstOf(squad);
}

void TournamentHUD::OnStateOpening() {
    TournamentService& league = Services().tournament;
    league.TryConsumeFirstTimeSeasonOpen(); // the player now knows about the new season
    _matchMakingButton->OnClick([] {
        GivePressFeedback(GameSound::ClickPlayButton);
        Services().ui.OpenWindowWithLoadingScreenAsync<TournamentMatchmakingWindow>();
    });
    _defenceModeButton->OnClick([this] { ChooseDefenders(); });
    _infoButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        ShowInfo();
    });
    _leaderboardButton->OnClick([this] {
        GivePressFeedback(GameSound::Flip);
        ShowTab(false);
    });
    _journalButton->OnClick([this] {
        GivePressFeedback(GameSound::Flip);
        ShowTab(true);
    });
    KeepUpToDate<&TournamentHUD::RefreshJournal>(*this);
    RefreshJournal();
    _journal->SetActive(false); // hidden first, so that `ShowTab` does not mark its entries as read
    ShowTab(false);
    ShowStanding();
    if (const TournamentDivisionModel* const division = league.Division())
        _leagueTimer->SetEndTime(division->endingSoonStartsAt, division->endsAt);

    Listen<&TournamentHUD::ShowStanding>(league.onDivisionModified);
    Listen<&TournamentHUD::OnEventStateChanged>(league.onEventStateChanged);
    Listen<&TournamentHUD::OnJournalEntryAdded>(Services().hub);
    KeepUpToDate<&TournamentHUD::ShowFreeBattles, TournamentFreeBattlesRechargedEventMessage>(*this);
    ShowFreeBattles();
    Services().audio.StopMusic();
    Attach<WindowMusic>(std::nullopt); // there is none after a visit to the shop either
    Services().audio.StopAmbience();
    Services().audio.PlayAmbienceAsync(GameSound::TournamentMenusAmbience);
    ShowWelcomeAsync();
}

void TournamentHUD::OnStateClosing() {
    if (_info) _info->Close();
    if (_journal->IsActive()) LeaveJournal();
    const bool isSceneLeft = !Services().curtain.ActiveSources().empty();
    if (!isSceneLeft && Services().ui.IsOpenedWindow(UIId::HubWindow)) Services().audio.PlayMenuMusic();
}

void TournamentHUD::ShowStanding() {
    const TournamentDivisionParticipantState* const self = Services().tournament.FindParticipant();
    if (!self) return;
    _placeText->text = Translate("feature_tournament_position_n_text", self->sortOrderIndex + 1);
    _cupsText->text = std::to_string(CupsOf(*self));
    ShowPodium();
}

// The player stands between the participants with the nearest ranks. A better rank stands higher.
void TournamentHUD::ShowPodium() {
    const TournamentDivisionParticipantState& self = *Services().tournament.FindParticipant();
    const auto find = [](int place) -> const TournamentDivisionParticipantState* {
        for (const auto& [index, participant] : Services().tournament.Division()->participants)
            if (participant && participant->sortOrderIndex == place) return &*participant;
        return nullptr;
    };
    const int place = self.sortOrderIndex;
    const auto* const beside = find(place == 0 ? 1 : place - 1);
    const auto* worse = find(place == 0 ? 2 : place + 1);
    const bool isLast = !worse;
    if (isLast) worse = find(place - 2);
    constexpr float kBelowTheFirst = -90, kAboveTheLast = 140;
    _podium[0].Show(worse, 0, isLast ? kAboveTheLast : 0);
    _podium[1].Show(&self, 0);
    _podium[2].Show(beside, place > 0 && beside ? CupsOf(*beside) - CupsOf(self) + 1 : 0,
                    place == 0 ? kBelowTheFirst : 0);
}

void TournamentHUD::ShowTab(bool isJournal) {
    if (_journal->IsActive() && !isJournal) LeaveJournal();
    _leaderboardButton->SetSubViewsState(!isJournal);
    _journalButton->SetSubViewsState(isJournal);
    _leaderboard->SetActive(!isJournal);
    _journal->SetActive(isJournal);
    if (isJournal) _journal->Refresh();
}

void TournamentHUD::RefreshJournal() {
    _journal->Refresh();
    _notificationContainer->SetActive(_journal->HasNews());
}

// The player has now read the new entries.
void TournamentHUD::LeaveJournal() {
    if (!_journal->HasNews()) return;
    Services().tournament.RefreshJournalVisitTime();
    _notificationContainer->SetActive(false);
}

void TournamentHUD::OnJournalEntryAdded(const TournamentJournalEntryAddedEventMessage& message) {
    if (_journal->IsActive()) _journal->Refresh();
    if (message.isPlayerDefender) _notificationContainer->SetActive(true);
}

void TournamentHUD::ShowFreeBattles() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    const int left = state && state->battleAccess ? state->battleAccess->currentFreeBattles : 0;
    _freeBattlesText->SetActive(left > 0); // "0" would keep players away who have tickets
    _freeBattlesText->text = Translate("league_free_battles", left);
}

void TournamentHUD::OnEventStateChanged(TournamentEventState state) {
    if (state == TournamentEventState::Active) return;
    Services().hubRedirect.SetActive(false); // so that the hub closes, too
    Services().ui.CloseAllWindowsWithExceptions();
}

void TournamentHUD::ChooseDefenders() const {
    Services().audio.PlaySound(GameSound::ClickTab);
    Services().map.SetLevelMode(LevelModes::Tournament);
    Services().tournament.battleSceneMode = TournamentBattleSceneMode::RobotSelection;
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
}

void TournamentHUD::ShowInfo() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    if (!state || !state->battleAccess)
        return LogError("Trying to open tournament info popup when tournament data is in invalid state");
    const TournamentDivisionClientBattleAccessInfo& battles = *state->battleAccess;
    _info =
        Services().popups.EnqueueLast<TournamentInfoPopup>({battles.initFreeBattles, battles.freeBattlesRechargeRate});
}

// After the unlock, the player gets a gift. On the first visit, the rules follow.
Task<> TournamentHUD::ShowWelcomeAsync() {
    const TournamentHUDParameters* const parameters = Parameter<TournamentHUDParameters>();
    if (parameters && parameters->isFeatureTutorialRequested)
        co_await ClaimUnlockRewardAsync({}, ClaimTournamentUnlockRewardAction());
    if (Services().tournament.TryConsumeFirstInfoPopupOpen()) ShowInfo();
}

Task<> OpenLeagueAsync() {
    const TournamentHUDParameters parameters{IsFeatureVisitPending<TournamentFeatureUnlockReward>()};
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<TournamentHUD>({.parameter = parameters});
}

} // namespace vettle
