#pragma once

namespace vettle {

class Mistakes;
class SharedGameConfig;
class StaticDataFiles;

// Of the campaign: fights that nobody could fight, stars that nobody could earn, rewards that are none. Of the funds:
// what nobody could reach, there or in a tower.
void FindMapMistakes(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes);

} // namespace vettle
