#pragma once

#include "Features/Start/States/CurtainState.h"

namespace vettle {

// Lets the services take their assets, which are all loaded now.
class InitializeServicesState : public CurtainState {
public:
    InitializeServicesState() : CurtainState("InitializeServicesState") {}

private:
    void Start() override;
};

} // namespace vettle
