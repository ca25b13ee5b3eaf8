#include "Gameplay/Battles/TournamentBattle.h"

#include "Gameplay/Battles/BattleTracker.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/EventType.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

const TournamentDivisionClientActiveBattleState* TournamentBattle::GetActiveBattle() const {
    const PlayerModel* const model = outside.PlayerUnchecked();
    const TournamentDivisionClientState* const league = model ? model->TournamentState() : nullptr;
    return league && league->activeBattle ? &*league->activeBattle : nullptr;
}
bool TournamentBattle::IsBattleInModelInProgress() const {
    const auto* const battle = GetActiveBattle();
    return battle && battle->battleState == TournamentBattleState::Started;
}

int TournamentBattle::GetStreakPoints() const {
    const PlayerModel* const model = outside.PlayerUnchecked();
    const TournamentDivisionClientState* const league = model ? model->TournamentState() : nullptr;
    return league && league->dailyStreak ? league->dailyStreak->collectedPoints : 0;
}

// The streak may have accepted only a part of the points, so the difference counts.
Owned<TournamentBattleResult> TournamentBattle::GetResult() const {
    const auto* const battle = GetActiveBattle();
    Owned<TournamentBattleResult> result = battle ? battle->result : nullptr;
    if (result) result->dailyStreakPoints = std::max(0, GetStreakPoints() - _streakPoints);
    return result;
}

bool TournamentBattle::TryStartBattle() const {
    return outside.TryExecute(TournamentLeagueStartBattleAction(), "TournamentLeagueStartBattleAction");
}

Owned<TournamentBattleResult> TournamentBattle::TrySkipBattle() {
    _streakPoints = GetStreakPoints();
    const bool isSkipped = outside.TryExecute(TournamentLeagueSkipBattleAction(GetSelectedSkeletonIds()),
                                              "TournamentLeagueSkipBattleAction");
    return isSkipped ? GetResult() : nullptr;
}

void TournamentBattle::HandleBattleStarted() {
    Battle::HandleBattleStarted();
    _streakPoints = GetStreakPoints();
    SetMaxMoveCount(Config().globalOptions->tournamentBattleMoveCount);
    if (outside.appState)
        _session = outside.appState->onSessionStarted.Listen<&TournamentBattle::OnSessionStarted>(*this);
}

// The server may have ended the battle while the game was disconnected.
void TournamentBattle::OnSessionStarted() {
    if (!IsBattleInModelInProgress()) FinishStartedBattle(BattleEndResult::Defeat);
}

BattleRewards TournamentBattle::FinishStartedActiveBattle(BattleEndResult result) {
    BattleRewards brought;
    brought.isEndedByServer = !IsBattleInModelInProgress();
    if (!brought.isEndedByServer) {
        _streakPoints = GetStreakPoints();
        outside.TryExecute(TournamentLeagueBattleFinishedAction(result == BattleEndResult::Victory),
                           "TournamentLeagueBattleFinishedAction");
    }
    brought.tournament = GetResult();
    if (brought.tournament) brought.rewards = brought.tournament->metaRewards;
    return brought;
}

void TournamentBattle::HandleBattleFinished(BattleEndResult result) {
    Battle::HandleBattleFinished(result);
    _session.End();
}

BattleOccasion TournamentBattle::GetOccasion() const {
    BattleOccasion occasion{.mode = "Tournament", .enemy = {}};
    const PlayerModel* const model = outside.PlayerUnchecked();
    const TournamentDivisionClientState* const league = model ? model->TournamentState() : nullptr;
    if (!league || !league->activeBattle) {
        LogError("Division state not valid, can't track battle finish");
        return occasion;
    }
    occasion.enemy = std::to_string(league->activeBattle->enemyParticipantId);
    occasion.divisionUserId = league->currentDivisionParticipantIdx;
    occasion.divisionNumber = league->CurrentDivisionIndex().division;
    occasion.seasonNumber = league->CurrentDivisionIndex().season;
    return occasion;
}

} // namespace vettle
