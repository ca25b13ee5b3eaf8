#pragma once

#include "Features/League/FightJournalTournamentTab.h"
#include "Features/League/LeaderboardTournamentTab.h"
#include "Features/League/LeaguePopups.h"
#include "Features/League/TournamentDailyStreakView.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

enum class TournamentEventState : std::int32_t;
struct TournamentDivisionParticipantState;
struct TournamentJournalEntryAddedEventMessage;

struct TournamentHUDParameters {
    bool isFeatureTutorialRequested = false; // the league has just been unlocked and has a gift for the player
};

// A participant on the podium, with the number of cups that the player needs to overtake them.
class PodiumStep : public View {
public:
    void Show(const TournamentDivisionParticipantState* participant,
              int cupsToGo, // 0: hidden
                            // upwards from the position in the layout
              float lift = 0);

private:
    Part<Label> _placeText{this, "placeText"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Image> _cupIcon{this, "cupIcon"};
    Part<Label> _toGoText{this, "toGoText"};
    Setting<int> _member{this, "member"}; // index of the robot shown, so that neighbors look different

    float _lift = 0;
};

// The league's main window: the player's rank, the time left in the season, the journal of battles, and the way to the
// next battle.
class TournamentHUD : public WindowBase {
private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void ShowStanding();
    void ShowPodium();
    void ShowTab(bool isJournal);
    void RefreshJournal();
    void LeaveJournal();
    void ShowFreeBattles();
    void OnJournalEntryAdded(const TournamentJournalEntryAddedEventMessage& message);
    void OnEventStateChanged(TournamentEventState state);
    void ChooseDefenders() const;
    void ShowInfo();
    Task<> ShowWelcomeAsync();

    Part<Label> _title{this, "title"};
    Part<Button> _infoButton{this, "infoButton"};
    Part<View> _board{this, "board"};
    Part<Label> _placeText{this, "placeText", Required, "board"};
    Part<Label> _cupsText{this, "cupsText", Required, "board"};
    Part<UiItemDurationComponent> _leagueTimer{this, "leagueTimer", Required, "board"};
    PartList<PodiumStep> _podium{this, "podium", 3}; // the player is in the middle
    Part<TwoStatesButton> _leaderboardButton{this, "leaderboardButton"};
    Part<TwoStatesButton> _journalButton{this, "journalButton"};
    Part<Image> _notificationContainer{this, "notificationContainer", Required, "journalButton"};
    Part<LeaderboardTournamentTab> _leaderboard{this, "leaderboard"};
    Part<FightJournalTournamentTab> _journal{this, "journal"};
    Part<TournamentDailyStreakView> _dailyStreakView{this, "dailyStreakView"};
    Part<Button> _defenceModeButton{this, "defenceModeButton"};
    Part<Button> _matchMakingButton{this, "matchMakingButton"};
    Part<Label> _freeBattlesText{this, "freeBattlesText", Required, "matchMakingButton"};

    std::optional<PopupHandle<TournamentInfoPopup>> _info; // while it is open
};

Task<> OpenLeagueAsync();

} // namespace vettle
