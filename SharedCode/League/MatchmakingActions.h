// The opponents whom the league offers, and the journal of what came of them.
#pragma once

#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct PlayerRefreshTournamentMatchmakingEnemiesAction final : PlayerSynchronizedServerAction {
    List<TournamentDivisionClientMatchmakingEnemyEntry> enemies; // null if there are no new ones, which costs nothing

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    void OnRefused(PlayerModelBase& player) const override;
    static void Describe(Record<PlayerRefreshTournamentMatchmakingEnemiesAction>& record);
};

// What a battle has brought to the player who attacked, with new opponents.
struct PlayerApplyTournamentBattleAttackerResultsAction final : PlayerUnsynchronizedServerAction {
    Owned<TournamentDivisionClientBattleJournalEntry> battleJournalEntry;
    List<TournamentDivisionClientMatchmakingEnemyEntry> newEnemies;
    Owned<TournamentDivisionScore> contribution; // all cups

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
    EpochTime time; // of the newest battle that analytics know

    PlayerRefreshTournamentAnalyticsSentTimeAction() = default;
    explicit PlayerRefreshTournamentAnalyticsSentTimeAction(EpochTime time) : time(time) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerRefreshTournamentAnalyticsSentTimeAction>& record);
};

} // namespace vettle
