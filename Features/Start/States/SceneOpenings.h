#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// How a scene that has just been loaded becomes what the player sees, and which state comes then. The game's own table
// stands beside its states.
struct SceneOpening {
    Task<> (*openAsync)() = nullptr; // behind the curtain
    void (*goOn)() = nullptr;        // none: the game loop
};
using SceneOpenings = std::map<SceneName, SceneOpening>;

} // namespace vettle
