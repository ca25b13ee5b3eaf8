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

// What a new season begins with.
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

// What the league keeps for one player. Its division is a model of its own.
struct TournamentDivisionClientState : DivisionClientStateBase {
    List<Owned<TournamentPlayerDivisionHistoryEntry>> historicalDivisions = Empty; // the oldest first
    bool tournamentFeatureUnlocked = false;
    int seasonId = -1;
    Owned<SquadSaveData> defenceSquad = New;
    Owned<TournamentDivisionClientActiveBattleState> activeBattle = New;
    Owned<TournamentNotificationsState> notificationsState = New;
    bool isTournamentFeatureUnlockRewardGranted = false;
    // Each season begins with new ones. There are none before the first.
    Owned<TournamentDivisionClientBattleJournal> battleJournal;
    Owned<TournamentDivisionClientMatchmaking> matchmaking;
    Owned<TournamentDivisionClientMatchmakingRefreshes> matchmakingRefreshes;
    Owned<TournamentDivisionClientBattleAccessInfo> battleAccess;
    Owned<TournamentDailyStreak> dailyStreak;

    // That of his last season, or the first of the tables. Null if there is none.
    const TournamentLeagueConfig* FindLeague(const SharedGameConfig& config) const;
    void Initialize(const TournamentDivisionClientStateInitParams& season);
    static bool IsSkipPossibleForPlayer(const PlayerModel& player);
    // What the active battle was worth. One that was never prepared is worth nothing.
    TournamentBattleResult ConsumeBattleRewards(PlayerModel& player, bool isPlayerWinner);
    bool ConsumeDailyStreakPoints(TournamentBattleResult& result); // true if they have completed the streak
    void ReportCupTransaction(PlayerModel& player, const TournamentDivisionClientBattleJournalEntry& battle,
                              const TournamentDivisionScore& contribution) const;

    DivisionHistoryEntryBase* FindHistoryEntry(EntityId divisionId) override;
    void AddHistoryEntry(const DivisionHistoryEntryBase& entry) override;
    static void Describe(Record<TournamentDivisionClientState>& record);
};

} // namespace vettle
