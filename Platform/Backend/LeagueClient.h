#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Model/Division.h"

namespace vettle {

VETTLE_ENUM(DivisionConnection, NoSession, NoDivision, LoadingDivision, DivisionActive);
VETTLE_ENUM(DivisionSeasonPhase, NoDivision, Preview, Ongoing, Resolving, Concluded);

// Follows the division of the current player, through all sessions.
class LeagueClient {
public:
    DivisionModelBase* Division() { return _division ? &*_division : nullptr; } // the client's copy
    DivisionConnection Connection() const { return _connection; }
    DivisionSeasonPhase SeasonPhase() const { return _seasonPhase; }

    // Runs on every division that becomes the current one, and now on the one that is.
    void ApplyToDivisions(std::function<void(DivisionModelBase&)> function);

    Event<> connectionChanged;
    Event<> seasonPhaseChanged;

private:
    friend class Session;
    void Enter(Poly<DivisionModelBase> division);
    void Update(bool isConnected, EpochTime now); // once a frame

    Poly<DivisionModelBase> _division;
    std::function<void(DivisionModelBase&)> _onDivision;
    DivisionConnection _connection = DivisionConnection::NoSession;
    DivisionSeasonPhase _seasonPhase = DivisionSeasonPhase::NoDivision;
};

} // namespace vettle
