#include "Simulation/SimulatedServer.h"

#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Server/EventCalendar.h"
#include "SharedCode/Server/LeagueServer.h"
#include "SharedCode/Server/PlayerWatch.h"
#include "Simulation/SimulatedPlayer.h"

namespace vettle {

SimulatedServer::SimulatedServer(PlayerModel& player) : _player(player) {
    auto league = std::make_unique<LeagueServer>();
    _features.push_back(std::make_unique<PlayerWatch>(*league));
    _features.push_back(std::move(league));
    _features.push_back(std::make_unique<EventCalendar>(GameContent::Get().operations));
    for (const auto& feature : _features) feature->OnPlayerLoaded(*this);
    RunIssued();
}

SimulatedServer::~SimulatedServer() { _player.SetServerListener(nullptr); }

EpochTime SimulatedServer::Now() const { return _player.Now(); }
PlayerModelBase& SimulatedServer::Player() { return _player; }
const GameConfigBase* SimulatedServer::ServerConfig() const { return GameContent::Get().server.get(); }

void SimulatedServer::Update() {
    if (_division) _division->TickUntil(Now());
    for (const auto& feature : _features) feature->Update(*this);
    RunIssued();
}

void SimulatedServer::Ask(const Poly<BackendMessage>& request) {
    for (const auto& feature : _features)
        if (feature->Receive(*request, *this)) break;
    RunIssued();
}

void SimulatedServer::RunIssued() {
    while (!_issued.empty())
        for (const Poly<PlayerActionRoot>& action : std::exchange(_issued, {}))
            if (action->Run(_player, false) == PlatformResult::Success) (void)action->Run(_player, true);
}

void SimulatedServer::Issue(Poly<BackendDivisionAction> action) {
    if (_division && action->Execute(*_division, false) == PlatformResult::Success)
        (void)action->Execute(*_division, true);
}

} // namespace vettle
