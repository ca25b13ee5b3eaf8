#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

// Releases everything that belongs to the session, and then waits for the next one.
class ReloadState : public CurtainState {
public:
    ReloadState() : CurtainState("ReloadState") {}

private:
    void Start() override;
    Task<> ReloadAsync();
};

} // namespace vettle
