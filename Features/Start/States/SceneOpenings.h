#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// How the view of a loaded scene opens, and which state follows. The table for all scenes is in App/GameStates.cpp.
struct SceneOpening {
    Task<> (*openAsync)() = nullptr;    // runs behind the curtain
    void (*enterNextState)() = nullptr; // enters the next state; null: the game loop
};
using SceneOpenings = std::map<SceneName, SceneOpening>;

} // namespace vettle
