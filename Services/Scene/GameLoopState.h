#pragma once

#include "Services/Scene/StateMachineBase.h"

namespace vettle {

// Active while the workshop or the map is open. Their windows do the rest.
struct GameLoopState : IState {
    void Enter() override {}
    void Exit() override {}
};

} // namespace vettle
