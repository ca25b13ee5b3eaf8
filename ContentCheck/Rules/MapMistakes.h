#pragma once

namespace vettle {

class Mistakes;
class SharedGameConfig;
class StaticDataFiles;

// Checks the campaign and the growth funds: fights that can't start, stars that can't be earned, missing rewards,
// milestones that can't be reached.
void FindMapMistakes(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes);

} // namespace vettle
