// The server's side for a simulated player: live events and the league. It works on the player's own model, since there
// is no second copy.
#pragma once

#include "Platform/Model/ServerFeature.h"

namespace vettle {

struct PlayerModel;

class SimulatedServer : public ServerContext {
public:
    explicit SimulatedServer(PlayerModel& player);
    ~SimulatedServer() override;

    void Update(); // the server's regular update
    void Ask(const Poly<BackendMessage>& request);
    void RunIssued(); // runs the server's actions; call it between two actions of the player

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
