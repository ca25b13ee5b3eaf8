#pragma once

#include "Services/Scene/StateMachineBase.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// The one way to the workshop, the map and into a battle, so screens everywhere enter it.
struct LoadLevelState : IPayloadedState<SceneName> {};

class GameStateMachine : public StateMachineBase {
public:
    std::exception_ptr failure; // after which only a new start of the game helps
};

} // namespace vettle
