#include "App/Game.h"

#include "App/TitleScreen.h"

namespace vettle {

Game::Game(const GameOptions& options) : engine(options.pixels) { ShowTitleScreen(engine.stage); }

} // namespace vettle
