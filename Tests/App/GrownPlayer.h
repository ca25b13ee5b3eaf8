#pragma once

#include "Platform/Engine/Core/Files.h"

namespace vettle {

class GameHost;

// Who begins has the tutorials behind him: once he is there, and before he sees the workshop.
void PassTutorials(GameHost& host);

// What the device keeps when the game is closed, for the next start.
MemoryFiles FilesOf(GameHost& host);

// Of a player who has three robots and wears them well. The tests leave them in build/Players/Grown, too, to try
// screens with: `build/game/vettle --headless --player build/Players/Grown --wait 2 --shot FILE.png`.
const MemoryFiles& GrownPlayer();

} // namespace vettle
