#pragma once

#include "Platform/Model/ServerFeature.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

// A server with a single copy of the player. Actions run at once.
struct SingleCopyServer : ServerContext {
    explicit SingleCopyServer(PlayerModel& player) : player(player) {}
    EpochTime Now() const override { return player.Now(); }
    PlayerModelBase& Player() override { return player; }
    const GameConfigBase* ServerConfig() const override { return &config; }
    void Issue(Poly<PlayerActionRoot> action) override { (void)action->Run(player, true); }
    void Send(Poly<BackendMessage>) override {}
    void Notify(std::function<void(PlayerModelBase&)> change) override { change(player); }
    DivisionModelBase* Division() override { return nullptr; }
    void EnterDivision(Poly<DivisionModelBase>) override {}
    void Issue(Poly<BackendDivisionAction>) override {}

    PlayerModel& player;
    ServerGameConfig config;
};

} // namespace vettle
