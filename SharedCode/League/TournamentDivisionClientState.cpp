#include "SharedCode/League/TournamentDivisionClientState.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

void TournamentDivisionClientStateInitParams::Describe(Record<TournamentDivisionClientStateInitParams>& record) {
    record.Member(1, "SeasonId", &TournamentDivisionClientStateInitParams::seasonId);
    record.Member(2, "JournalEntriesLimit", &TournamentDivisionClientStateInitParams::journalEntriesLimit);
    record.Member(3, "MatchmakingInfo", &TournamentDivisionClientStateInitParams::matchmakingInfo);
    record.Member(4, "BattleInfo", &TournamentDivisionClientStateInitParams::battleInfo);
    record.Member(5, "DailyStreakInfo", &TournamentDivisionClientStateInitParams::dailyStreakInfo);
    record.Member(6, "DailyStreakRewards", &TournamentDivisionClientStateInitParams::dailyStreakRewards);
}

void TournamentNotificationsState::Describe(Record<TournamentNotificationsState>& record) {
    record.Member(1, "LastShownNewSeasonNotification", &TournamentNotificationsState::lastShownNewSeasonNotification);
    record.Member(2, "IsInfoPopupShown", &TournamentNotificationsState::isInfoPopupShown);
}

void TournamentPlayerDivisionHistoryEntry::Describe(Record<TournamentPlayerDivisionHistoryEntry>& record) {
    record.Base<DivisionHistoryEntryBase>();
    record.Code(1);
    record.Member(1, "PlayerScore", &TournamentPlayerDivisionHistoryEntry::playerScore);
    record.Member(2, "LeaderboardPlacementIndex", &TournamentPlayerDivisionHistoryEntry::leaderboardPlacementIndex);
    record.Member(3, "DivisionEndTime", &TournamentPlayerDivisionHistoryEntry::divisionEndTime);
}

DivisionHistoryEntryBase* TournamentDivisionClientState::FindHistoryEntry(EntityId divisionId) {
    for (Owned<TournamentPlayerDivisionHistoryEntry>& entry : historicalDivisions)
        if (entry->divisionId == divisionId) return &*entry;
    return nullptr;
}

void TournamentDivisionClientState::Describe(Record<TournamentDivisionClientState>& record) {
    record.Base<DivisionClientStateBase>();
    record.Code(1);
    record.Member(1, "TournamentFeatureUnlocked", &TournamentDivisionClientState::tournamentFeatureUnlocked);
    record.Member(2, "SeasonId", &TournamentDivisionClientState::seasonId).Flags(NoChecksum);
    record.Member(3, "BattleJournal", &TournamentDivisionClientState::battleJournal).Flags(NoChecksum);
    record.Member(4, "Matchmaking", &TournamentDivisionClientState::matchmaking).Flags(NoChecksum);
    record.Member(5, "MatchmakingRefreshes", &TournamentDivisionClientState::matchmakingRefreshes).Flags(NoChecksum);
    record.Member(6, "DefenceSquad", &TournamentDivisionClientState::defenceSquad);
    record.Member(7, "BattleAccess", &TournamentDivisionClientState::battleAccess).Flags(NoChecksum);
    record.Member(8, "ActiveBattle", &TournamentDivisionClientState::activeBattle).Flags(NoChecksum);
    record.Member(10, "NotificationsState", &TournamentDivisionClientState::notificationsState);
    record.Member(11, "DailyStreak", &TournamentDivisionClientState::dailyStreak);
    record.Member(12, "IsTournamentFeatureUnlockRewardGranted",
                  &TournamentDivisionClientState::isTournamentFeatureUnlockRewardGranted);
    record.Member(101, "HistoricalDivisions", &TournamentDivisionClientState::historicalDivisions)
        .DeclaredBy("BackendDivisionClientState`1");
}

} // namespace vettle
