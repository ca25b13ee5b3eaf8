// A player with the real game tables, a server in the same process, and a clock that the test sets.
#pragma once

#include "Platform/Device/Device.h"
#include "Services/Session/GameBackend.h"
#include "SharedCode/Player/PlayerModel.h"

#include <gmock/gmock.h>

namespace vettle {

class SharedGameConfig;

struct StarterSession : testing::Test {
    StarterSession();

    void Open(); // starts the game with the saved files
    void Pass(std::chrono::milliseconds time, std::chrono::milliseconds frame = std::chrono::milliseconds(100));
    void Sleep(std::chrono::hours time); // closes the game; call `Open` afterwards
    void SleepUntil(UtcTime time);
    void ChangeTables(const std::function<void(SharedGameConfig&)>& change); // applies at the next `Open`
    void UnlockLeague(); // by a purchase, which changes the client's and the server's copy of the player
    PlayerModel& Player() { return const_cast<PlayerModel&>(backend->Player()); }
    template <class Action> ActionOutcome Do(const Action& action) {
        return backend->ExecuteAction(Poly<PlayerActionRoot>(action));
    }

    Loop loop;
    LoadedConfig tables;
    TestDevice device{UtcTime(std::chrono::sys_days(std::chrono::year(2026) / 3 / 2))};
    std::optional<GameBackend> backend;
    std::vector<std::string> losses; // reasons of lost sessions; a test expects none
};

} // namespace vettle
