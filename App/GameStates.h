#pragma once

#include "Services/Scene/GameStateMachine.h"

namespace vettle {

// Registers all states of the game. Each state from `ConsentState` on enters the next one. Screens return to
// `LoadLevelState`.
struct GameStates : GameStateMachine {
    GameStates();
};

} // namespace vettle
