#pragma once

#include "Platform/Model/Division.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/League/LeagueBattles.h"
#include "SharedCode/Robots/SquadData.h"

namespace vettle {

struct TournamentDailyStreak;
struct TournamentDivisionClientBattleAccessInfo;
struct TournamentDivisionClientBattleJournal;
struct TournamentDivisionClientMatchmaking;
struct TournamentDivisionClientMatchmakingRefreshes;
struct TournamentDivisionScore;
struct TournamentLeagueBattleInfo;
struct TournamentLeagueDailyStreakInfo;
struct TournamentLeagueDailyStreakRewards;
struct TournamentLeagueMatchmakingInfo;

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

    static void Describe(Record<TournamentPlayerDivisionHistoryEntry>& record);
};

struct TournamentDivisionClientState : DivisionClientStateBase {
    List<Owned<TournamentPlayerDivisionHistoryEntry>> historicalDivisions = Empty; // the oldest first
    bool tournamentFeatureUnlocked = false;
    int seasonId = -1;
    Owned<TournamentDivisionClientBattleJournal> battleJournal;
    Owned<TournamentDivisionClientMatchmaking> matchmaking;
    Owned<TournamentDivisionClientMatchmakingRefreshes> matchmakingRefreshes;
    Owned<SquadSaveData> defenceSquad = New;
    Owned<TournamentDivisionClientBattleAccessInfo> battleAccess;
    Owned<TournamentDivisionClientActiveBattleState> activeBattle = New;
    Owned<TournamentNotificationsState> notificationsState = New;
    Owned<TournamentDailyStreak> dailyStreak;
    bool isTournamentFeatureUnlockRewardGranted = false;

    DivisionHistoryEntryBase* FindHistoryEntry(EntityId divisionId) override;
    static void Describe(Record<TournamentDivisionClientState>& record);
};

} // namespace vettle
