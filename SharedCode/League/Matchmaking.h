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

struct TournamentFreeBattlesRechargedEventMessage {};
struct TournamentMatchmakingFreeRefreshesRechargedEventMessage {};

struct TournamentDivisionClientBattleJournalEntry {
    EntityId enemyPlayerId;
    int enemyParticipantIndex = 0;
    Owned<TournamentDivisionParticipantAvatar> enemyAvatar;
    Owned<TournamentDivisionScore> scoreDiff;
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

    EpochTime CalculateNextFreeBattlesRechargeTime() const;
    void RechargeFreeBattles(EpochTime now);

    static void Describe(Record<TournamentDivisionClientBattleAccessInfo>& record);
};

struct TournamentDivisionClientBattleJournal {
    Queue<Owned<TournamentDivisionClientBattleJournalEntry>> journal;
    int journalEntriesLimit = 0;
    EpochTime lastClientVisitTime;
    EpochTime lastAnalyticsSentTime;

    static void Describe(Record<TournamentDivisionClientBattleJournal>& record);
};

struct TournamentDivisionClientMatchmaking {
    List<TournamentDivisionClientMatchmakingEnemyEntry> enemies;
    int targetEnemiesAmount = 0;
    int excludeHistoryAmount = 0;

    static void Describe(Record<TournamentDivisionClientMatchmaking>& record);
};

struct TournamentDivisionClientMatchmakingRefreshes {
    int initFreeRefreshes = 0;
    ModelDuration freeRefreshesRate;
    Owned<SoftCurrencyPrice> refreshPrice;
    int currentFreeRefreshes = 0;
    EpochTime lastFreeRefreshesRechargeTime;

    EpochTime CalculateNextFreeRefreshesRechargeTime() const;
    void RechargeFreeRefreshes(PlayerModel& player, EpochTime now);

    static void Describe(Record<TournamentDivisionClientMatchmakingRefreshes>& record);
};

} // namespace vettle
