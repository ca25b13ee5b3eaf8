// The game's name, until the start-up has something better to show.
#pragma once

namespace vettle {

class Stage;

void ShowTitleScreen(Stage& stage);

} // namespace vettle
