#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class GameHost;
struct PlayerRewardRoot;

// Completes all tutorials. Call it after the player has been loaded, and before the workshop opens.
void PassTutorials(GameHost& host);

void GiveRobots(GameHost& host); // three complete robots, all in the squad

int LevelsOf(MapSectorType sector);
void WinLevels(GameHost& host, MapSectorType sector, int count); // the first levels, with all stars

// Closes one window or pop-up that opened by itself. Returns true if nothing covers the screen.
bool PressAway(GameHost& host);

// Closes pop-ups until the condition has held for 90 frames, since one pop-up often follows another.
void ClosePopupsUntil(GameHost& host, const std::function<bool()>& condition);
// Closes other pop-ups until this one appears. Returns false if it does not appear.
bool WaitForPopup(GameHost& host, const std::string& popup, std::string_view title = {});
void EnterLevel(GameHost& host, int level);   // opens the selection of robots for this level of the Junkyard
void LeaveBattle(GameHost& host);             // confirms the question whether to leave, if it is open
void EnterWorkshop(GameHost& host);           // closes all pop-ups until the workshop is visible
void SleepFor(GameHost& host, Duration time); // pauses the game while this time passes

// Taps the button, and then the same place ten times a second.
void TapRepeatedly(GameHost& host, std::string_view button, int seconds = 2);

// Saves the game and returns the device's files for the next start.
MemoryFiles FilesOf(GameHost& host);
MemoryFiles FilesOfKilled(GameHost& host); // the files after a sudden end: the game does not save first
MemoryFiles ReadFolder(const std::string& name);

// Files of two players: `GrownPlayer` has three complete robots, and `UnlockedPlayer` has also unlocked every feature.
// A test saves both in build/Players, for trying out screens: `build/game/vettle --headless --player build/Players/Open
// --wait 2 --shot FILE.png`.
const MemoryFiles& GrownPlayer();
const MemoryFiles& UnlockedPlayer();
const MemoryFiles& UnlockedPlayerWithNews(); // the pop-ups that open by themselves are still due

// Gives any rewards, as if the player had bought them.
void Grant(GameHost& host, List<Poly<PlayerRewardRoot>> rewards);

} // namespace vettle
