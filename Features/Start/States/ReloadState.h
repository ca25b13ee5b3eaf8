#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

// Puts everything away that belongs to the session, then waits for the next one.
class ReloadState : public CurtainState {
public:
    ReloadState() : CurtainState("ReloadState") {}

private:
    void Start() override;
    Task<> ReloadAsync();
};

} // namespace vettle
