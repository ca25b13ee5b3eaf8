#include "Platform/Backend/LeagueClient.h"

namespace vettle {

static DivisionSeasonPhase PhaseOf(const DivisionModelBase& division) {
    if (division.isConcluded) return DivisionSeasonPhase::Concluded;
    if (division.Now() < division.startsAt) return DivisionSeasonPhase::Preview;
    return division.Now() < division.endsAt ? DivisionSeasonPhase::Ongoing : DivisionSeasonPhase::Resolving;
}

void LeagueClient::ApplyToDivisions(std::function<void(DivisionModelBase&)> function) {
    _onDivision = std::move(function);
    if (_division && _onDivision) _onDivision(*_division);
}

void LeagueClient::Enter(Poly<DivisionModelBase> division) {
    _division = std::move(division);
    if (_division && _onDivision) _onDivision(*_division);
}

void LeagueClient::Update(bool isConnected, EpochTime now) {
    const bool hasDivision = isConnected && _division;
    if (hasDivision) _division->TickUntil(now);
    const auto connection = !isConnected  ? DivisionConnection::NoSession
                            : hasDivision ? DivisionConnection::DivisionActive
                                          : DivisionConnection::NoDivision;
    const auto phase = hasDivision ? PhaseOf(*_division) : DivisionSeasonPhase::NoDivision;
    const bool hasConnectionChanged = std::exchange(_connection, connection) != connection;
    // Both are set before the events, since a listener to one may read the other.
    const bool hasPhaseChanged = std::exchange(_seasonPhase, phase) != phase;
    if (hasConnectionChanged) connectionChanged.Raise();
    if (hasPhaseChanged) seasonPhaseChanged.Raise();
}

} // namespace vettle
