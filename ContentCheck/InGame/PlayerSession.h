#pragma once

#include "Platform/Device/Device.h"
#include "Services/Session/GameBackend.h"

namespace vettle {

// Starts the game for a player without screens.
class PlayerSession {
public:
    PlayerSession(const MemoryFiles& files, UtcTime now, const LoadedConfig& config);

    const PlayerModel* Player() const { return _backend.PlayerUnchecked(); } // null if the player can't start
    const std::string& Refusal() const { return _refusal; }
    MemoryFiles Save();

private:
    Loop _loop;
    TestDevice _device;
    GameBackend _backend;
    std::string _refusal;
};

} // namespace vettle
