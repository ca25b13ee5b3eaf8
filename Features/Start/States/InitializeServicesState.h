#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

// All assets are there now, so the services take theirs.
class InitializeServicesState : public CurtainState {
public:
    InitializeServicesState() : CurtainState("InitializeServicesState") {}

private:
    void Start() override;
};

} // namespace vettle
