#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Services/Session/ExecuteAndCatch.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

class ICustomAppStateManager;
class TournamentLeagueClient;
class UpdateService;
struct DivisionModelBase;
struct TournamentDivisionClientState;
struct TournamentPlayerDivisionHistoryEntry;

VETTLE_ENUM(TournamentEventState, Locked = 0, Disabled, NoActiveEvent, Active, Preview);
enum class TournamentBattleSceneMode { Battle, RobotSelection }; // an attack, or the selection of the defenders

// The state of the league for the game's screens: whether the player can enter it, which rewards and notices are
// waiting, and which league screen was requested. The ranking and the player's league data stay in their models.
class TournamentService : public Service, public IResettable, private ITournamentDivisionModelClientListener {
public:
    TournamentService(TournamentLeagueClient& league, ICustomAppStateManager& appState, UpdateService& update,
                      ProgressionEventHub& hub, BackendClient& backend);
    ~TournamentService() override;

    TournamentEventState EventState() const { return _eventState; }
    Event<TournamentEventState> onEventStateChanged;
    Event<> onDivisionModified; // raised one frame after each change, also of the waiting rewards and notices

    // Null: the player is in no division, or has no league data.
    TournamentDivisionModel* Division() const;
    const TournamentDivisionClientState* State() const;
    const TournamentDivisionParticipantState* FindParticipant() const;       // the player's own entry
    const TournamentDivisionParticipantAvatar* FindCurrentOpponent() const;  // the opponent in the prepared battle
    const TournamentPlayerDivisionHistoryEntry* FindUnclaimedReward() const; // the reward of a past season
    Caught<TournamentRewardsClaimedMessage> ClaimReward(const TournamentPlayerDivisionHistoryEntry& season);
    bool IsDailyRewardAvailable() const;

    // Asks the workshop to open the league's window once.
    void RequestHudOpen() { _isHudOpeningRequired = true; }
    bool IsHudOpenPending() const { return _isHudOpeningRequired && _eventState == TournamentEventState::Active; }
    bool TryConsumeHudOpen() { return std::exchange(_isHudOpeningRequired, false); }

    // Notices that the player sees only once. `TryConsume...` returns true if the notice is due, and marks it as seen.
    bool IsNewSeasonNotificationNeeded() const;
    void SetSeasonNotificationToOpened();
    bool TryConsumeFirstTimeSeasonOpen();
    bool TryConsumeFirstInfoPopupOpen();
    void TryStartDailyStreak();
    void RefreshJournalVisitTime();

    TournamentBattleSceneMode battleSceneMode{}; // the mode in which the battle's scene opens

    // For analytics
    Event<> onDailyStreakStarted;

    void ResetState() override;

private:
    void OnAddOrUpdateParticipant() override { RaiseDivisionModifiedAsync(); }
    void OnBattleContribution() override { RaiseDivisionModifiedAsync(); }
    const TournamentDivisionParticipantState* FindOpponent() const;
    void OnBattlePrepared();
    void ObserveDivision(DivisionModelBase& division);
    Task<> RaiseDivisionModifiedAsync();
    void UpdateState();
    void SetEventState(TournamentEventState state);
    TournamentEventState ReadState() const;
    std::optional<int> CurrentSeason() const;
    void RequestAvatarUpdateIfOutdated();
    bool IsAvatarOutdated() const;

    TournamentLeagueClient& _league;
    ProgressionEventHub& _hub;
    BackendClient& _backend;
    std::vector<Subscription> _subscriptions;
    TournamentEventState _eventState = TournamentEventState::Locked;
    std::optional<int> _season; // the current season; none without a division
    bool _isHudOpeningRequired = false;
    Ref<const TournamentDivisionParticipantAvatar> _opponent; // kept here, because the season may end before the battle
    ModelDuration _avatarCheckInterval;                       // zero: never check
    std::optional<EpochTime> _lastAvatarCheck;
};

} // namespace vettle
