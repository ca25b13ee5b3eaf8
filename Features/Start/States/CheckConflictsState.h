#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

// If a new player is still signing in, waits a few seconds before the workshop opens: the sign-in may find an account
// with progress.
class CheckConflictsState : public CurtainState {
public:
    CheckConflictsState() : CurtainState("CheckConflictsState") {}

private:
    void Start() override;
    Task<> WaitConflictResolutionAsync();
};

} // namespace vettle
