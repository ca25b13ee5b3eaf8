#pragma once

#include "Platform/Engine/Core/Files.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class GameHost;
struct PlayerRewardRoot;

// Who begins has the tutorials behind him: once he is there, and before he sees the workshop.
void PassTutorials(GameHost& host);

void GiveRobots(GameHost& host); // three, well dressed, in his squad

int LevelsOf(MapSectorType sector);
void WinLevels(GameHost& host, MapSectorType sector, int count); // the first ones, with all stars

// Presses away what has opened by itself, one button a call. True when nothing is in the player's way.
bool PressAway(GameHost& host);

// One greeting often follows another: until none has come for a while.
void PressAwayUntil(GameHost& host, const std::function<bool()>& condition);
bool ComesTo(GameHost& host, const std::string& popup, std::string_view title = {}); // no: he isn't told of it
void LeaveBattle(GameHost& host);   // if that is what he is asked just now
void EnterWorkshop(GameHost& host); // and see what it has to tell

// And goes on tapping there, whatever comes.
void TapOn(GameHost& host, std::string_view button, int seconds = 2);

// What the device keeps when the game is closed, for the next start.
MemoryFiles FilesOf(GameHost& host);
MemoryFiles FilesOfKilled(GameHost& host); // nothing is saved on the way out

// Of a player who has three robots and wears them well, and of one for whom every feature is open besides. A test
// leaves them in build/Players, to try screens with: `build/game/vettle --headless --player build/Players/Open --wait 2
// --shot FILE.png`.
const MemoryFiles& GrownPlayer();
const MemoryFiles& OpenPlayer();
const MemoryFiles& OpenPlayerWhoHasSeenNothing(); // of what opens by itself

// Whatever it is, as if it had been bought.
void Grant(GameHost& host, List<Poly<PlayerRewardRoot>> rewards);

} // namespace vettle
