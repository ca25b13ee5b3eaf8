#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class LeagueClient;
class Session;
struct BackendMessage;
struct TournamentDivisionModel;
template <class Base> class Poly;

// Sends the requests of the league's screens to the server. The results arrive elsewhere: new opponents and prepared
// battles as actions, a new avatar in the division.
class TournamentLeagueClient : public Service {
public:
    explicit TournamentLeagueClient(Session& session);

    LeagueClient& league;                      // contains the player's division and its season
    TournamentDivisionModel* Division() const; // null: the player is in no division

    void TryJoinLeague();
    void TryJoinLeagueDebug(int power); // joins as if the player's squad had this power
    void RequestRefreshTournamentLeagueEnemies();
    void RequestPrepareBattle(int enemyParticipantId);
    void RequestUpdateTournamentLeagueAvatar();

    Event<bool> onLeagueJoinResponse; // whether the player has joined
    Event<> onDivisionRewardReady;

private:
    void OnReceived(const Poly<BackendMessage>& message);

    Session& _session;
    const Subscription _received;
};

} // namespace vettle
