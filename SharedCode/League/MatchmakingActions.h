// Actions for the league's list of opponents and for the journal of battles.
#pragma once

#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct PlayerRefreshTournamentMatchmakingEnemiesAction final : PlayerSynchronizedServerAction {
    // Null if the server found none. Then the refresh is free.
    List<TournamentDivisionClientMatchmakingEnemyEntry> enemies;

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    void OnRefused(PlayerModelBase& player) const override;
    static void Describe(Record<PlayerRefreshTournamentMatchmakingEnemiesAction>& record);
};

// The result of a battle in which the player attacked, with a new list of opponents.
struct PlayerApplyTournamentBattleAttackerResultsAction final : PlayerUnsynchronizedServerAction {
    Owned<TournamentDivisionClientBattleJournalEntry> battleJournalEntry;
    List<TournamentDivisionClientMatchmakingEnemyEntry> newEnemies;
    Owned<TournamentDivisionScore> contribution; // the player's new total of cups

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerApplyTournamentBattleAttackerResultsAction>& record);
};

struct PlayerApplyTournamentBattleDefenderResultsAction final : PlayerUnsynchronizedServerAction {
    Owned<TournamentDivisionClientBattleJournalEntry> battleJournalEntry;
    Owned<TournamentDivisionScore> contribution;

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerApplyTournamentBattleDefenderResultsAction>& record);
};

struct PlayerRefreshTournamentBattleJournalVisitTimeAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerRefreshTournamentBattleJournalVisitTimeAction>& record);
};

struct PlayerRefreshTournamentAnalyticsSentTimeAction final : PlayerAction {
    EpochTime time; // of the newest battle that was reported to analytics

    PlayerRefreshTournamentAnalyticsSentTimeAction() = default;
    explicit PlayerRefreshTournamentAnalyticsSentTimeAction(EpochTime time) : time(time) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerRefreshTournamentAnalyticsSentTimeAction>& record);
};

} // namespace vettle
