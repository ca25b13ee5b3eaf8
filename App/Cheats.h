// Cheats are player actions for developers. A cheat is written as `SetAllModuleLevelsCheatAction {"_targetLevel": 9}`.
#pragma once

namespace vettle {

class Game;

// Waits for the first session. Throws if the cheat does not exist or if the action is refused.
void RunCheat(Game& game, const std::string& cheat);

void AwaitSession(Game& game);

std::vector<std::string> ListCheats(); // each with the names of its members

} // namespace vettle
