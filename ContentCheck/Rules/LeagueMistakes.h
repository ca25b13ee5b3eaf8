#pragma once

namespace vettle {

class Mistakes;
class SharedGameConfig;

// Finds gaps between ranks or places of the league, rewards that few players would reach, and rewards that expire.
void FindLeagueMistakes(const SharedGameConfig& config, Mistakes& mistakes);

} // namespace vettle
