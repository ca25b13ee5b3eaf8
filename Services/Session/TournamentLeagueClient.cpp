#include "Services/Session/TournamentLeagueClient.h"

#include "Platform/Backend/Session.h"
#include "SharedCode/League/LeagueMessages.h"
#include "SharedCode/League/TournamentDivisionModel.h"

namespace vettle {

TournamentLeagueClient::TournamentLeagueClient(Session& session)
    : league(session.league), _session(session),
      _received(session.received.Listen<&TournamentLeagueClient::OnReceived>(*this)) {}

TournamentDivisionModel* TournamentLeagueClient::Division() const {
    return dynamic_cast<TournamentDivisionModel*>(league.Division());
}

void TournamentLeagueClient::TryJoinLeague() { _session.Send(PlayerJoinTournamentLeagueRequest()); }

void TournamentLeagueClient::TryJoinLeagueDebug(int power) {
    PlayerJoinTournamentLeagueDebugRequest request;
    request.power = power;
    _session.Send(request);
}

void TournamentLeagueClient::RequestRefreshTournamentLeagueEnemies() {
    _session.Send(PlayerRefreshTournamentLeagueEnemiesRequest());
}

void TournamentLeagueClient::RequestPrepareBattle(int enemyParticipantId) {
    PlayerTournamentLeaguePrepareBattleRequest request;
    request.enemyParticipantId = enemyParticipantId;
    _session.Send(request);
}

void TournamentLeagueClient::RequestUpdateTournamentLeagueAvatar() {
    _session.Send(PlayerUpdateTournamentLeagueAvatarRequest());
}

void TournamentLeagueClient::OnReceived(const Poly<BackendMessage>& message) {
    if (const auto* response = message.As<PlayerJoinTournamentLeagueResponse>())
        onLeagueJoinResponse.Raise(response->success);
    else if (message.As<TournamentDivisionRewardReadyMessage>())
        onDivisionRewardReady.Raise();
}

} // namespace vettle
