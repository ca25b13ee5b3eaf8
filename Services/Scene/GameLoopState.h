#pragma once

#include "Services/Scene/StateMachineBase.h"

namespace vettle {

// The workshop or the map is there. What happens now happens in their windows.
struct GameLoopState : IState {
    void Enter() override {}
    void Exit() override {}
};

} // namespace vettle
