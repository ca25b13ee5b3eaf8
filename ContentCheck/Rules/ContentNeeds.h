#pragma once

namespace vettle {

class Mistakes;
class ServerGameConfig;
class SharedGameConfig;
class StaticDataFiles;

// What the game finds by the name of something else, so that no file names it: whoever adds a sector, a tower or a
// currency would only see that it is missing. Content/Config/README.md has the same list.
void FindMissingThings(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                       Mistakes& mistakes);

} // namespace vettle
