#pragma once

namespace vettle {

class Mistakes;
class SharedGameConfig;

// Of the league: ranks and places between which somebody falls, rewards that hardly anybody gets, or loses unclaimed.
void FindLeagueMistakes(const SharedGameConfig& config, Mistakes& mistakes);

} // namespace vettle
