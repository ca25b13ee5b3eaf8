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
struct PlayerModel;
struct TournamentDivisionClientState;
struct TournamentPlayerDivisionHistoryEntry;

VETTLE_ENUM(TournamentEventState, Locked = 0, Disabled, NoActiveEvent, Active, Preview);
enum class TournamentBattleSceneMode { Battle, RobotSelection }; // an attack, or the choice of who defends

// The league, as the game's screens see it: whether it can be entered, what waits there for the player, and which of
// its screens was asked for. The table and all that the player has in the league stay in their models.
class TournamentService : public Service, public IResettable, private ITournamentDivisionModelClientListener {
public:
    TournamentService(TournamentLeagueClient& league, ICustomAppStateManager& appState, UpdateService& update,
                      ProgressionEventHub& hub, BackendClient& backend);
    ~TournamentService() override;

    TournamentEventState EventState() const { return _eventState; }
    Event<TournamentEventState> onEventStateChanged;
    Event<> onDivisionModified; // a frame after each change, also of what waits there for the player

    // Null while there is none.
    TournamentDivisionModel* Division() const;
    TournamentDivisionClientState* State() const;
    const TournamentDivisionParticipantState* FindParticipant() const;       // the player himself
    const TournamentDivisionParticipantAvatar* FindCurrentOpponent() const;  // of the prepared battle
    const TournamentPlayerDivisionHistoryEntry* FindUnclaimedReward() const; // of a season that is over
    Caught<TournamentRewardsClaimedMessage> ClaimReward(const TournamentPlayerDivisionHistoryEntry& season);
    bool IsDailyRewardAvailable() const;

    // The workshop opens the league's window for who has asked for it, once.
    void RequestHudOpen() { _isHudOpeningRequired = true; }
    bool IsHudOpenPending() const { return _isHudOpeningRequired && _eventState == TournamentEventState::Active; }
    bool TryConsumeHudOpen() { return std::exchange(_isHudOpeningRequired, false); }

    // What the player is shown once, and the model remembers. True when it is due; from then on he has seen it.
    bool IsNewSeasonNotificationNeeded() const;
    void SetSeasonNotificationToOpened();
    bool TryConsumeFirstTimeSeasonOpen();
    bool TryConsumeFirstInfoPopupOpen();
    void TryStartDailyStreak();
    void RefreshJournalVisitTime();

    TournamentBattleSceneMode battleSceneMode{}; // what the battle's scene opens with

    // For analytics
    Event<> onDailyStreakStarted;

    void ResetState() override;

private:
    void OnAddOrUpdateParticipant() override { TellDivisionModifiedAsync(); }
    void OnBattleContribution() override { TellDivisionModifiedAsync(); }
    const TournamentDivisionParticipantState* FindOpponent() const;
    void OnBattlePrepared();
    void FollowDivision(DivisionModelBase& division);
    Task<> TellDivisionModifiedAsync();
    void UpdateState();
    void Enter(TournamentEventState state);
    TournamentEventState ReadState() const;
    std::optional<int> CurrentSeason() const;
    void RequestAvatarUpdateIfOutdated();
    bool IsAvatarOutdated() const;

    TournamentLeagueClient& _league;
    ProgressionEventHub& _hub;
    BackendClient& _backend;
    std::vector<Subscription> _subscriptions;
    TournamentEventState _eventState = TournamentEventState::Locked;
    std::optional<int> _season; // to which it belongs
    bool _isHudOpeningRequired = false;
    Ref<const TournamentDivisionParticipantAvatar> _opponent; // whose season may be over before the battle
    ModelDuration _betweenAvatarChecks;                       // zero: never
    std::optional<EpochTime> _lastAvatarCheck;
};

} // namespace vettle
