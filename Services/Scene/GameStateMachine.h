#pragma once

#include "Services/Scene/StateMachineBase.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// Opens the workshop, the map or a battle. It is declared here because screens of many features enter it.
struct LoadLevelState : IPayloadedState<SceneName> {};

class GameStateMachine : public StateMachineBase {
public:
    std::exception_ptr failure; // the error that stopped the game; the player can only restart it
};

} // namespace vettle
