#include "SharedCode/League/LeagueBattles.h"

#include "Platform/Records/Record.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

int TournamentBattlePossibleRewards::GetLeagueScorePoints(bool isWinner) const {
    if (!scoringInfo) return 0;
    return isWinner ? scoringInfo->scoreForWin : scoringInfo->scoreForLose;
}

void TournamentDivisionClientActiveBattleState::SetPreBattle(int enemy, Owned<PlayerFullSquadData> squad, EpochTime now,
                                                             Owned<TournamentBattlePossibleRewards> rewards) {
    enemyParticipantId = enemy;
    enemyFullSquadData = std::move(squad);
    possibleRewards = std::move(rewards);
    result = nullptr;
    ChangeState(TournamentBattleState::PreBattle, now);
}

void TournamentDivisionClientActiveBattleState::SetFinished(EpochTime now, TournamentBattleResult outcome) {
    result = std::move(outcome);
    enemyFullSquadData = nullptr;
    ChangeState(TournamentBattleState::Finished, now);
}

void TournamentBattlePossibleRewards::Describe(Record<TournamentBattlePossibleRewards>& record) {
    record.Member(1, "WinRewards", &TournamentBattlePossibleRewards::winRewards);
    record.Member(2, "LoseRewards", &TournamentBattlePossibleRewards::loseRewards);
    record.Member(3, "ScoringInfo", &TournamentBattlePossibleRewards::scoringInfo);
    record.Member(4, "StreakPointsPerLose", &TournamentBattlePossibleRewards::streakPointsPerLose);
    record.Member(5, "StreakPointsPerWin", &TournamentBattlePossibleRewards::streakPointsPerWin);
}

void TournamentBattleResult::Describe(Record<TournamentBattleResult>& record) {
    record.Member(1, "MetaRewards", &TournamentBattleResult::metaRewards);
    record.Member(2, "DailyStreakPoints", &TournamentBattleResult::dailyStreakPoints);
    record.Member(3, "LeagueScorePoints", &TournamentBattleResult::leagueScorePoints);
    record.Member(4, "IsPlayerWinner", &TournamentBattleResult::isPlayerWinner);
}

void TournamentDivisionClientActiveBattleState::Describe(Record<TournamentDivisionClientActiveBattleState>& record) {
    record.Member(1, "BattleState", &TournamentDivisionClientActiveBattleState::battleState);
    record.Member(2, "ChangeStateTime", &TournamentDivisionClientActiveBattleState::changeStateTime);
    record.Member(3, "EnemyFullSquadData", &TournamentDivisionClientActiveBattleState::enemyFullSquadData);
    record.Member(4, "EnemyParticipantId", &TournamentDivisionClientActiveBattleState::enemyParticipantId);
    record.Member(5, "PossibleRewards", &TournamentDivisionClientActiveBattleState::possibleRewards);
    record.Member(6, "Result", &TournamentDivisionClientActiveBattleState::result);
}

void TournamentLeagueBattleResultInfo::Describe(Record<TournamentLeagueBattleResultInfo>& record) {
    record.Member(1, "EnemyParticipantIndex", &TournamentLeagueBattleResultInfo::enemyParticipantIndex);
    record.Member(2, "IsPlayerWinner", &TournamentLeagueBattleResultInfo::isPlayerWinner);
}

} // namespace vettle
