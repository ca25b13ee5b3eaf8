#pragma once

namespace vettle {

class ConfigValidationResult;
class Mistakes;
class ServerGameConfig;
class SharedGameConfig;
class StaticDataFiles;

// Finds rows that are valid for the configuration but fail in the game: empty tables and references, ids that name
// nothing, rows without a look, fights without enemies. `tables` knows the lines of the rows.
Mistakes FindConfigMistakes(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                            ConfigValidationResult& tables);

} // namespace vettle
