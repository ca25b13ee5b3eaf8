// The server's side of a simulated player's life, on his only copy: live events and the league.
#pragma once

#include "Platform/Model/ServerFeature.h"

namespace vettle {

struct PlayerModel;

class SimulatedServer : public ServerContext {
public:
    explicit SimulatedServer(PlayerModel& player);
    ~SimulatedServer() override;

    void Update(); // what it does each second
    void Ask(const Poly<BackendMessage>& request);
    void RunIssued(); // between two actions of the player

    EpochTime Now() const override;
    PlayerModelBase& Player() override;
    const GameConfigBase* ServerConfig() const override;
    void Issue(Poly<PlayerActionRoot> action) override { _issued.push_back(std::move(action)); }
    void Send(Poly<BackendMessage>) override {}
    void Notify(std::function<void(PlayerModelBase& player)> change) override { change(Player()); }
    DivisionModelBase* Division() override { return _division ? &*_division : nullptr; }
    void EnterDivision(Poly<DivisionModelBase> division) override { _division = std::move(division); }
    void Issue(Poly<BackendDivisionAction> action) override;

private:
    PlayerModel& _player;
    std::vector<std::unique_ptr<ServerFeature>> _features;
    std::vector<Poly<PlayerActionRoot>> _issued;
    Poly<DivisionModelBase> _division;
};

} // namespace vettle
