#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

// A sign-in that is still on its way may find another player, whom a new one would rather be. So he waits a little
// before he sees his workshop.
class CheckConflictsState : public CurtainState {
public:
    CheckConflictsState() : CurtainState("CheckConflictsState") {}

private:
    void Start() override;
    Task<> WaitConflictResolutionAsync();
};

} // namespace vettle
