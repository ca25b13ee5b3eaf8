// Actions for whoever develops the game, by their names: `SetAllModuleLevelsCheatAction {"_targetLevel": 9}`.
#pragma once

namespace vettle {

class Game;

// Waits for the first session. Throws for what is no cheat, and when the rules refuse it.
void RunCheat(Game& game, const std::string& cheat);

void AwaitSession(Game& game); // the first one

std::vector<std::string> ListCheats(); // with the names of their members

} // namespace vettle
