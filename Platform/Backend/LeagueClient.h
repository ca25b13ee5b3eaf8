#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Model/Division.h"

namespace vettle {

VETTLE_ENUM(DivisionConnection, NoSession, NoDivision, LoadingDivision, DivisionActive);
VETTLE_ENUM(DivisionSeasonPhase, NoDivision, Preview, Ongoing, Resolving, Concluded);

// Tracks the division of the current player across sessions.
class LeagueClient {
public:
    // The client's copy; null if the player is in none.
    DivisionModelBase* Division() { return _division ? &*_division : nullptr; }
    DivisionConnection Connection() const { return _connection; }
    DivisionSeasonPhase SeasonPhase() const { return _seasonPhase; }

    // Calls the function for the current division and for each later one.
    void ApplyToDivisions(std::function<void(DivisionModelBase&)> function);

    Event<> connectionChanged;
    Event<> seasonPhaseChanged;

private:
    friend class Session;
    void Enter(Poly<DivisionModelBase> division);
    void Update(bool isConnected, EpochTime now); // called once per frame

    Poly<DivisionModelBase> _division;
    std::function<void(DivisionModelBase&)> _onDivision;
    DivisionConnection _connection = DivisionConnection::NoSession;
    DivisionSeasonPhase _seasonPhase = DivisionSeasonPhase::NoDivision;
};

} // namespace vettle
