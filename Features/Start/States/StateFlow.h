#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// What a state does behind the curtain. Whatever goes wrong there, nobody waits for ever: the player reads that he has
// to start the game again, and the log says why.
class StateFlow : public Service {
public:
    void Begin(Task<> work);
    void End();

private:
    static Task<> WatchAsync(ByWaiter, Task<> work);

    Running _work, _watch;
};

// For a state that has failed before it had a flow.
void GiveUpTheWay(const std::exception_ptr& error);

} // namespace vettle
