#include "SharedCode/League/MatchmakingActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

using PlatformResult::InvalidDivisionState;

ActionOutcome PlayerRefreshTournamentMatchmakingEnemiesAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->matchmaking || !league->matchmakingRefreshes) return InvalidDivisionState;
    TournamentDivisionClientMatchmaking& matchmaking = *league->matchmaking;
    const bool isFirstOffer = matchmaking.enemies.IsNull(); // the season's first list is free
    if (!isFirstOffer && !league->matchmakingRefreshes->IsEnoughForRefresh(player)) {
        player.Log().Warning("[Tournament] Not enough resources to refresh matchmaking enemies; something goes wrong "
                             "as client shouldn't initiate refresh with no resources");
        return ActionResult::NotEnoughResources;
    }
    if (!commit) return ActionResult::Success;

    if (!enemies.IsNull()) {
        matchmaking.enemies = enemies;
        if (!isFirstOffer) league->matchmakingRefreshes->PayForRefresh(player);
    }
    player.Publish(TournamentMatchmakingEnemiesRefreshedEventMessage{!enemies.IsNull()});
    return ActionResult::Success;
}

void PlayerRefreshTournamentMatchmakingEnemiesAction::OnRefused(PlayerModelBase& player) const {
    player.Publish(TournamentMatchmakingEnemiesRefreshedEventMessage{false});
}

static void AddToJournal(PlayerModel& player, const Owned<TournamentDivisionClientBattleJournalEntry>& battle,
                         const TournamentDivisionScore& contribution) {
    TournamentDivisionClientState& league = *player.TournamentState();
    league.battleJournal->AddJournalEntry(battle);
    league.ReportCupTransaction(player, *battle, contribution);
}

ActionOutcome PlayerApplyTournamentBattleAttackerResultsAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    const bool isComplete = battleJournalEntry && battleJournalEntry->scoreDiff && contribution;
    if (!isComplete || !league || !league->battleJournal || !league->matchmaking) return InvalidDivisionState;
    if (!commit) return ActionResult::Success;
    AddToJournal(player, battleJournalEntry, *contribution);
    league->matchmaking->enemies = newEnemies;
    player.Publish(TournamentJournalEntryAddedEventMessage{.isPlayerDefender = false});
    return ActionResult::Success;
}

ActionOutcome PlayerApplyTournamentBattleDefenderResultsAction::Execute(PlayerModel& player, bool commit) const {
    const TournamentDivisionClientState* league = player.TournamentState();
    const bool isComplete = battleJournalEntry && battleJournalEntry->scoreDiff && contribution;
    if (!isComplete || !league || !league->battleJournal) return InvalidDivisionState;
    if (!commit) return ActionResult::Success;
    AddToJournal(player, battleJournalEntry, *contribution);
    player.Publish(TournamentJournalEntryAddedEventMessage{.isPlayerDefender = true});
    return ActionResult::Success;
}

ActionOutcome PlayerRefreshTournamentBattleJournalVisitTimeAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->battleJournal) return InvalidDivisionState;
    if (commit) league->battleJournal->lastClientVisitTime = player.Now();
    return ActionResult::Success;
}

ActionOutcome PlayerRefreshTournamentAnalyticsSentTimeAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->battleJournal) return InvalidDivisionState;
    if (commit) league->battleJournal->lastAnalyticsSentTime = time;
    return ActionResult::Success;
}

void PlayerRefreshTournamentMatchmakingEnemiesAction::Describe(
    Record<PlayerRefreshTournamentMatchmakingEnemiesAction>& record) {
    record.Code(504);
    record.Member(1, "_enemies", &PlayerRefreshTournamentMatchmakingEnemiesAction::enemies);
}

void PlayerApplyTournamentBattleAttackerResultsAction::Describe(
    Record<PlayerApplyTournamentBattleAttackerResultsAction>& record) {
    record.Code(501);
    record.Member(1, "_battlejournalEntry", &PlayerApplyTournamentBattleAttackerResultsAction::battleJournalEntry);
    record.Member(2, "_newEnemies", &PlayerApplyTournamentBattleAttackerResultsAction::newEnemies);
    record.Member(3, "_contribution", &PlayerApplyTournamentBattleAttackerResultsAction::contribution);
}

void PlayerApplyTournamentBattleDefenderResultsAction::Describe(
    Record<PlayerApplyTournamentBattleDefenderResultsAction>& record) {
    record.Code(502);
    record.Member(1, "_battlejournalEntry", &PlayerApplyTournamentBattleDefenderResultsAction::battleJournalEntry);
    record.Member(2, "_contribution", &PlayerApplyTournamentBattleDefenderResultsAction::contribution);
}

void PlayerRefreshTournamentBattleJournalVisitTimeAction::Describe(
    Record<PlayerRefreshTournamentBattleJournalVisitTimeAction>& record) {
    record.Code(505);
}

void PlayerRefreshTournamentAnalyticsSentTimeAction::Describe(
    Record<PlayerRefreshTournamentAnalyticsSentTimeAction>& record) {
    record.Code(509);
    record.Member(1, "_time", &PlayerRefreshTournamentAnalyticsSentTimeAction::time);
}

} // namespace vettle
