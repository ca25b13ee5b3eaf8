#pragma once

namespace vettle {

class Mistakes;
class ServerGameConfig;
class SharedGameConfig;
class StaticDataFiles;

// Finds missing files and rows that the game looks up by the name of something else, such as a sector, a tower or a
// currency. No table names them. Content/Config/README.md has the same list.
void FindMissingContent(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                        Mistakes& mistakes);

} // namespace vettle
