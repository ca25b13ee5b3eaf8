// A player on the game's own tables, with the server in the same process and a clock that the test owns.
#pragma once

#include "Platform/Device/Device.h"
#include "Services/Session/GameBackend.h"
#include "SharedCode/Player/PlayerModel.h"

#include <gmock/gmock.h>

namespace vettle {

class SharedGameConfig;

struct StarterSession : testing::Test {
    StarterSession();

    void Open(); // the game starts, with the files as they are
    void Pass(std::chrono::milliseconds time, std::chrono::milliseconds frame = std::chrono::milliseconds(100));
    void Sleep(std::chrono::hours time); // until the game is opened again
    void SleepUntil(UtcTime time);
    void ChangeTables(const std::function<void(SharedGameConfig&)>& change); // for the next start
    void UnlockLeague(); // as if it had been bought: any reward reaches both copies in this way
    PlayerModel& Player() { return backend->Player(); }
    template <class Action> ActionOutcome Do(const Action& action) {
        return backend->ExecuteAction(Poly<PlayerActionRoot>(action));
    }

    Loop loop;
    LoadedConfig tables;
    TestDevice device{UtcTime(std::chrono::sys_days(std::chrono::year(2026) / 3 / 2))};
    std::optional<GameBackend> backend;
    std::vector<std::string> losses; // of the session; none are expected
};

} // namespace vettle
