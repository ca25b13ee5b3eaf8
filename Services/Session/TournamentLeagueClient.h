#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class LeagueClient;
class Session;
struct BackendMessage;
struct TournamentDivisionModel;
template <class Base> class Poly;

// What the league's screens ask of the server. New opponents and prepared battles come back as actions, with their
// messages; an avatar changes in the division.
class TournamentLeagueClient : public Service {
public:
    explicit TournamentLeagueClient(Session& session);

    LeagueClient& league;                      // follows the player's division and its season
    TournamentDivisionModel* Division() const; // null while there is none

    void TryJoinLeague();
    void TryJoinLeagueDebug(int power); // as if the player's squad had that power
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
