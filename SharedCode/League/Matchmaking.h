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
    bool isSuccess = false; // false if the list of opponents is unchanged
};
struct TournamentFreeBattlesRechargedEventMessage {};
struct TournamentMatchmakingFreeRefreshesRechargedEventMessage {};

struct TournamentDivisionClientBattleJournalEntry {
    EntityId enemyPlayerId;
    int enemyParticipantIndex = 0;
    Owned<TournamentDivisionParticipantAvatar> enemyAvatar; // at the time of the battle
    Owned<TournamentDivisionScore> scoreDiff;               // the cups won or lost, and the time of the battle
    bool isPlayerWinner = false;
    bool isPlayerAttacker = false;

    static void Describe(Record<TournamentDivisionClientBattleJournalEntry>& record);
};

struct TournamentDivisionClientMatchmakingEnemyEntry {
    int participantId = 0;

    static void Describe(Record<TournamentDivisionClientMatchmakingEnemyEntry>& record);
};

struct TournamentDivisionClientBattleAccessInfo {
    int initFreeBattles = 0;               // after each recharge
    ModelDuration freeBattlesRechargeRate; // the time until all free battles are back
    Owned<SoftCurrencyPrice> battlePrice;
    int currentFreeBattles = 0;
    EpochTime lastFreeBattlesRechargeTime;

    bool HasFreeBattles() const { return currentFreeBattles > 0; }
    bool IsEnoughForBattle(const PlayerModel& player) const;
    void PayForBattle(PlayerModel& player); // uses a free battle if there is one
    EpochTime CalculateNextFreeBattlesRechargeTime() const;
    void RechargeFreeBattles(EpochTime now);

    static void Describe(Record<TournamentDivisionClientBattleAccessInfo>& record);
};

struct TournamentDivisionClientBattleJournal {
    Queue<Owned<TournamentDivisionClientBattleJournalEntry>> journal; // oldest first
    int journalEntriesLimit = 0;
    EpochTime lastClientVisitTime;
    EpochTime lastAnalyticsSentTime;

    // Removes the oldest entry if the journal is full.
    void AddJournalEntry(Owned<TournamentDivisionClientBattleJournalEntry> entry);

    static void Describe(Record<TournamentDivisionClientBattleJournal>& record);
};

struct TournamentDivisionClientMatchmaking {
    List<TournamentDivisionClientMatchmakingEnemyEntry> enemies; // null until the season's first list of opponents
    int targetEnemiesAmount = 0;
    int excludeHistoryAmount = 0; // the opponents of this many latest battles are not offered

    bool HasEnemy(int participantId) const;
    std::string GetEnemiesDebugStr() const;

    static void Describe(Record<TournamentDivisionClientMatchmaking>& record);
};

struct TournamentDivisionClientMatchmakingRefreshes {
    int initFreeRefreshes = 0;       // after each recharge
    ModelDuration freeRefreshesRate; // the time until all free refreshes are back
    Owned<SoftCurrencyPrice> refreshPrice;
    int currentFreeRefreshes = 0;
    EpochTime lastFreeRefreshesRechargeTime;

    bool HasFreeRefreshes() const { return currentFreeRefreshes > 0; }
    bool IsEnoughForRefresh(const PlayerModel& player) const;
    void PayForRefresh(PlayerModel& player); // uses a free refresh if there is one
    EpochTime CalculateNextFreeRefreshesRechargeTime() const;
    void RechargeFreeRefreshes(PlayerModel& player, EpochTime now);

    static void Describe(Record<TournamentDivisionClientMatchmakingRefreshes>& record);
};

} // namespace vettle
