#pragma once

#include "Platform/Model/Division.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/League/LeagueBattles.h"
#include "SharedCode/Robots/SquadData.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;
struct TournamentDailyStreak;
struct TournamentDivisionClientBattleAccessInfo;
struct TournamentDivisionClientBattleJournal;
struct TournamentDivisionClientBattleJournalEntry;
struct TournamentDivisionClientMatchmaking;
struct TournamentDivisionClientMatchmakingRefreshes;
struct TournamentDivisionPlayerRewards;
struct TournamentDivisionScore;
struct TournamentLeagueBattleInfo;
struct TournamentLeagueConfig;
struct TournamentLeagueDailyStreakInfo;
struct TournamentLeagueDailyStreakRewards;
struct TournamentLeagueMatchmakingInfo;

// The parameters with which the server starts a new season for the player.
struct TournamentDivisionClientStateInitParams {
    int seasonId = 0;
    int journalEntriesLimit = 0;
    Owned<TournamentLeagueMatchmakingInfo> matchmakingInfo;
    Owned<TournamentLeagueBattleInfo> battleInfo;
    Owned<TournamentLeagueDailyStreakInfo> dailyStreakInfo;
    Owned<TournamentLeagueDailyStreakRewards> dailyStreakRewards;

    static void Describe(Record<TournamentDivisionClientStateInitParams>& record);
};

struct TournamentNotificationsState {
    std::optional<int> lastShownNewSeasonNotification;
    bool isInfoPopupShown = false;

    static void Describe(Record<TournamentNotificationsState>& record);
};

struct TournamentPlayerDivisionHistoryEntry : DivisionHistoryEntryBase {
    Owned<TournamentDivisionScore> playerScore;
    int leaderboardPlacementIndex = 0;
    EpochTime divisionEndTime;

    const TournamentDivisionPlayerRewards* TournamentRewards() const; // null if it has none

    static void Describe(Record<TournamentPlayerDivisionHistoryEntry>& record);
};

// The player's own data in the league. The division, which all of its participants share, is a
// `TournamentDivisionModel`.
struct TournamentDivisionClientState : DivisionClientStateBase {
    List<Owned<TournamentPlayerDivisionHistoryEntry>> historicalDivisions = Empty; // oldest first
    bool tournamentFeatureUnlocked = false;
    int seasonId = -1;
    Owned<SquadSaveData> defenceSquad = New;
    Owned<TournamentDivisionClientActiveBattleState> activeBattle = New;
    Owned<TournamentNotificationsState> notificationsState = New;
    bool isTournamentFeatureUnlockRewardGranted = false;
    // A new one is created for each season. Null before the player's first season.
    Owned<TournamentDivisionClientBattleJournal> battleJournal;
    Owned<TournamentDivisionClientMatchmaking> matchmaking;
    Owned<TournamentDivisionClientMatchmakingRefreshes> matchmakingRefreshes;
    Owned<TournamentDivisionClientBattleAccessInfo> battleAccess;
    Owned<TournamentDailyStreak> dailyStreak;

    // The league of the player's division, or else the first league of the configuration. Null if there is no league.
    const TournamentLeagueConfig* FindLeague(const SharedGameConfig& config) const;
    void Initialize(const TournamentDivisionClientStateInitParams& season);
    static bool IsSkipPossibleForPlayer(const PlayerModel& player);
    // Grants the rewards of the active battle and returns its result. A battle that was never prepared has no rewards.
    TournamentBattleResult ConsumeBattleRewards(PlayerModel& player, bool isPlayerWinner);
    bool ConsumeDailyStreakPoints(TournamentBattleResult& result); // true if the points completed the streak
    void ReportCupTransaction(PlayerModel& player, const TournamentDivisionClientBattleJournalEntry& battle,
                              const TournamentDivisionScore& contribution) const;

    DivisionHistoryEntryBase* FindHistoryEntry(EntityId divisionId) override;
    void AddHistoryEntry(const DivisionHistoryEntryBase& entry) override;
    static void Describe(Record<TournamentDivisionClientState>& record);
};

} // namespace vettle
