#include "SharedCode/League/LeagueBattleActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/OpponentTeam.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

ActionOutcome TournamentLeaguePrepareBattleAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->activeBattle) return PlatformResult::InvalidDivisionState;
    if (!commit) return ActionResult::Success;

    if (enemyDefenceSquad)
        league->activeBattle->SetPreBattle(enemyParticipantId, enemyDefenceSquad, player.Now(), rewards);
    else
        league->activeBattle->ChangeState(TournamentBattleState::None, player.Now());
    player.Publish(TournamentPrepareBattleDoneEventMessage{!enemyDefenceSquad.IsNull()});
    return ActionResult::Success;
}

void TournamentLeaguePrepareBattleAction::OnRefused(PlayerModelBase& player) const {
    player.Publish(TournamentPrepareBattleDoneEventMessage{false});
}

static bool CanStart(const TournamentDivisionClientState* league) {
    return league && league->activeBattle && league->battleAccess && league->battleAccess->battlePrice;
}

static bool IsPrepared(const PlayerModel& player, const TournamentDivisionClientActiveBattleState& battle) {
    if (battle.battleState == TournamentBattleState::PreBattle) return true;
    player.Log().Error("[Tournament] Invalid battle state, expected prebattle state here, but actual state is: {0}",
                       battle.battleState);
    return false;
}

static bool IsEnoughForBattle(const PlayerModel& player, const TournamentDivisionClientState& league) {
    if (league.battleAccess->IsEnoughForBattle(player)) return true;
    player.Log().Error("[Tournament] Not enough resources to start battle; something goes wrong as client shouldn't "
                       "initiate start battle with no resources");
    return false;
}

static void Start(PlayerModel& player, TournamentDivisionClientState& league) {
    league.activeBattle->ChangeState(TournamentBattleState::Started, player.Now());
    league.battleAccess->PayForBattle(player);
}

static void Finish(PlayerModel& player, TournamentDivisionClientState& league, bool isPlayerWinner) {
    const TournamentLeagueBattleResultInfo info{league.activeBattle->enemyParticipantId, isPlayerWinner};
    TournamentBattleResult result = league.ConsumeBattleRewards(player, isPlayerWinner);
    const bool isStreakCompleted = league.ConsumeDailyStreakPoints(result);
    league.activeBattle->SetFinished(player.Now(), std::move(result));
    if (isStreakCompleted) player.PublishTaskUpdateData(DailyStreakCompleted{});
    player.Publish(TournamentDailyStreakUpdatedMessage{});
    player.ServerListener().OnTournamentLeagueBattleFinished(info);
}

ActionOutcome TournamentLeagueStartBattleAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!CanStart(league)) return PlatformResult::InvalidDivisionState;
    (void)IsPrepared(player, *league->activeBattle); // an unprepared battle may start, but it is logged as an error
    if (!IsEnoughForBattle(player, *league)) return ActionResult::NotEnoughResources;
    if (commit) Start(player, *league);
    return ActionResult::Success;
}

static bool IsSkippedBattleWon(PlayerModel& player, const List<ModuleTemplateId>& skeletons,
                               const PlayerFullSquadData& enemy) {
    const SharedGameConfig& config = player.Config();
    Squad squad = CreateSquad(player, skeletons);
    Squad opponents = TournamentDivisionOpponentTeamProvider::CreateFromTournamentData(config, enemy);
    return IsSkippedBattleWon(player, GetSquadPower(squad, *config.powerConstants),
                              GetSquadPower(opponents, *config.powerConstants), player.battleData->NextRoll());
}

ActionOutcome TournamentLeagueSkipBattleAction::Execute(PlayerModel& player, bool commit) const {
    if (!IsSquadChoiceValid(userRobotsSkeletons)) return ActionResult::InvalidRobotsProvided;
    if (!TournamentDivisionClientState::IsSkipPossibleForPlayer(player))
        return ActionResult::SkipConditionsValidationFailed;
    TournamentDivisionClientState* league = player.TournamentState();
    if (!CanStart(league)) return PlatformResult::InvalidDivisionState;
    if (!IsPrepared(player, *league->activeBattle) || !IsEnoughForBattle(player, *league))
        return ActionResult::NotEnoughResources;
    if (!commit) return ActionResult::Success;

    Start(player, *league);
    Finish(player, *league, IsSkippedBattleWon(player, userRobotsSkeletons, *league->activeBattle->enemyFullSquadData));
    return ActionResult::Success;
}

ActionOutcome TournamentLeagueBattleFinishedAction::Execute(PlayerModel& player, bool commit) const {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->activeBattle) return PlatformResult::InvalidDivisionState;
    const TournamentDivisionClientActiveBattleState& battle = *league->activeBattle;
    if (battle.battleState != TournamentBattleState::Started) {
        player.Log().Error("[Tournament] Invalid battle state, player sends finish battle, current state is: {0} while "
                           "expected Started: EnemyParticipantId: {1}",
                           battle.battleState, battle.enemyParticipantId);
        return ActionResult::InvalidTournamentBattleState;
    }
    if (commit) Finish(player, *league, isPlayerWinner);
    return ActionResult::Success;
}

ActionOutcome TournamentLeagueBattleFinishedServerAction::Execute(PlayerModel& player, bool commit) const {
    return TournamentLeagueBattleFinishedAction(isPlayerWinner).Execute(player, commit);
}

void TournamentLeaguePrepareBattleAction::Describe(Record<TournamentLeaguePrepareBattleAction>& record) {
    record.Code(507);
    record.Member(1, "_enemyParticipantId", &TournamentLeaguePrepareBattleAction::enemyParticipantId);
    record.Member(2, "_enemyDefenceSquad", &TournamentLeaguePrepareBattleAction::enemyDefenceSquad);
    record.Member(3, "_rewards", &TournamentLeaguePrepareBattleAction::rewards);
}

void TournamentLeagueStartBattleAction::Describe(Record<TournamentLeagueStartBattleAction>& record) {
    record.Code(506);
}

void TournamentLeagueSkipBattleAction::Describe(Record<TournamentLeagueSkipBattleAction>& record) {
    record.Code(510);
    record.Member(1, "_userRobotsSkeletons", &TournamentLeagueSkipBattleAction::userRobotsSkeletons);
}

void TournamentLeagueBattleFinishedAction::Describe(Record<TournamentLeagueBattleFinishedAction>& record) {
    record.Code(500);
    record.Member(1, "_isPlayerWinner", &TournamentLeagueBattleFinishedAction::isPlayerWinner);
}

void TournamentLeagueBattleFinishedServerAction::Describe(Record<TournamentLeagueBattleFinishedServerAction>& record) {
    record.Code(508);
    record.Member(1, "_isPlayerWinner", &TournamentLeagueBattleFinishedServerAction::isPlayerWinner);
}

} // namespace vettle
