#pragma once

namespace vettle {

class ServerGameConfig;
class SharedGameConfig;
class StaticDataFiles;

// What the rules of the configuration accept and no player would: empty tables and references that somebody will
// follow, ids that are plain texts and name nothing, rows without a look. Each with its table and row.
std::vector<std::string> FindConfigMistakes(const SharedGameConfig& config, const ServerGameConfig& events,
                                            StaticDataFiles& data);

} // namespace vettle
