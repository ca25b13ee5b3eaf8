#pragma once

namespace vettle {

class Mistakes;
class ServerGameConfig;
class SharedGameConfig;
class StaticDataFiles;

// Finds errors in the rows of modules, abilities, artifacts and enemies.
void FindRobotMistakes(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                       Mistakes& mistakes);

} // namespace vettle
