#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// The work of a state behind the curtain. If it fails, the error is logged, and a pop-up tells the player to restart
// the game.
class StateFlow : public Service {
public:
    void Begin(Task<> work);
    void End();

private:
    static Task<> WatchAsync(ByWaiter, Task<> work);

    Running _work, _watch;
};

// Does the same for a state that fails before its flow begins.
void HandleStateFailure(const std::exception_ptr& error);

} // namespace vettle
