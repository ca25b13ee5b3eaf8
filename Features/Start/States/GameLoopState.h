#pragma once

#include "Architecture/States/StateMachineBase.h"

namespace vettle {

// The workshop or the map is there. What happens now happens in their windows.
struct GameLoopState : IState {
    void Enter() override {}
    void Exit() override {}
};

} // namespace vettle
