#pragma once

#include "Services/Scene/GameStateMachine.h"

namespace vettle {

// All states of the game. From the consent on each enters the next; screens go back to `LoadLevelState`.
struct GameStates : GameStateMachine {
    GameStates();
};

} // namespace vettle
