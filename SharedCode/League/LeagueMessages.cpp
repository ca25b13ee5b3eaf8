#include "SharedCode/League/LeagueMessages.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PlayerJoinTournamentLeagueRequest::Describe(Record<PlayerJoinTournamentLeagueRequest>& record) {
    record.Code(1000000);
}

void PlayerJoinTournamentLeagueDebugRequest::Describe(Record<PlayerJoinTournamentLeagueDebugRequest>& record) {
    record.Code(1000002);
    record.Member(1, "Power", &PlayerJoinTournamentLeagueDebugRequest::power);
}

void PlayerJoinTournamentLeagueResponse::Describe(Record<PlayerJoinTournamentLeagueResponse>& record) {
    record.Code(1000001);
    record.Member(1, "Success", &PlayerJoinTournamentLeagueResponse::success);
    record.Member(2, "RefuseReason", &PlayerJoinTournamentLeagueResponse::refuseReason);
    record.Member(3, "JoinedDivision", &PlayerJoinTournamentLeagueResponse::joinedDivision);
}

void PlayerRefreshTournamentLeagueEnemiesRequest::Describe(
    Record<PlayerRefreshTournamentLeagueEnemiesRequest>& record) {
    record.Code(1000003);
}

void PlayerTournamentLeaguePrepareBattleRequest::Describe(Record<PlayerTournamentLeaguePrepareBattleRequest>& record) {
    record.Code(1000004);
    record.Member(1, "EnemyParticipantId", &PlayerTournamentLeaguePrepareBattleRequest::enemyParticipantId);
}

void PlayerUpdateTournamentLeagueAvatarRequest::Describe(Record<PlayerUpdateTournamentLeagueAvatarRequest>& record) {
    record.Code(1000005);
}

void TournamentDivisionRewardReadyMessage::Describe(Record<TournamentDivisionRewardReadyMessage>& record) {
    record.Code(1000006);
}

} // namespace vettle
