#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EntityId.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Queue.h"

namespace vettle {

struct PlayerModel;
struct SoftCurrencyPrice;
struct TournamentDivisionParticipantAvatar;
struct TournamentDivisionScore;

struct TournamentJournalEntryAddedEventMessage {
    bool isPlayerDefender = false;
};
struct TournamentMatchmakingEnemiesRefreshedEventMessage {
    bool isSuccess = false; // a new list has come
};
struct TournamentFreeBattlesRechargedEventMessage {};
struct TournamentMatchmakingFreeRefreshesRechargedEventMessage {};

struct TournamentDivisionClientBattleJournalEntry {
    EntityId enemyPlayerId;
    int enemyParticipantIndex = 0;
    Owned<TournamentDivisionParticipantAvatar> enemyAvatar; // as it was in the battle
    Owned<TournamentDivisionScore> scoreDiff;               // what the battle changed, and when
    bool isPlayerWinner = false;
    bool isPlayerAttacker = false;

    static void Describe(Record<TournamentDivisionClientBattleJournalEntry>& record);
};

struct TournamentDivisionClientMatchmakingEnemyEntry {
    int participantId = 0;

    static void Describe(Record<TournamentDivisionClientMatchmakingEnemyEntry>& record);
};

struct TournamentDivisionClientBattleAccessInfo {
    int initFreeBattles = 0;
    ModelDuration freeBattlesRechargeRate;
    Owned<SoftCurrencyPrice> battlePrice;
    int currentFreeBattles = 0;
    EpochTime lastFreeBattlesRechargeTime;

    bool HasFreeBattles() const { return currentFreeBattles > 0; }
    bool IsEnoughForBattle(PlayerModel& player) const;
    void PayForBattle(PlayerModel& player); // a free battle goes first
    EpochTime CalculateNextFreeBattlesRechargeTime() const;
    void RechargeFreeBattles(EpochTime now);

    static void Describe(Record<TournamentDivisionClientBattleAccessInfo>& record);
};

struct TournamentDivisionClientBattleJournal {
    Queue<Owned<TournamentDivisionClientBattleJournalEntry>> journal; // the oldest first
    int journalEntriesLimit = 0;
    EpochTime lastClientVisitTime;
    EpochTime lastAnalyticsSentTime;

    void AddJournalEntry(Owned<TournamentDivisionClientBattleJournalEntry> entry); // the oldest makes room

    static void Describe(Record<TournamentDivisionClientBattleJournal>& record);
};

struct TournamentDivisionClientMatchmaking {
    List<TournamentDivisionClientMatchmakingEnemyEntry> enemies; // null until the season's first offer
    int targetEnemiesAmount = 0;
    int excludeHistoryAmount = 0;

    bool HasEnemy(int participantId) const;
    std::string GetEnemiesDebugStr() const;

    static void Describe(Record<TournamentDivisionClientMatchmaking>& record);
};

struct TournamentDivisionClientMatchmakingRefreshes {
    int initFreeRefreshes = 0;
    ModelDuration freeRefreshesRate;
    Owned<SoftCurrencyPrice> refreshPrice;
    int currentFreeRefreshes = 0;
    EpochTime lastFreeRefreshesRechargeTime;

    bool HasFreeRefreshes() const { return currentFreeRefreshes > 0; }
    bool IsEnoughForRefresh(PlayerModel& player) const;
    void PayForRefresh(PlayerModel& player); // a free refresh goes first
    EpochTime CalculateNextFreeRefreshesRechargeTime() const;
    void RechargeFreeRefreshes(PlayerModel& player, EpochTime now);

    static void Describe(Record<TournamentDivisionClientMatchmakingRefreshes>& record);
};

} // namespace vettle
