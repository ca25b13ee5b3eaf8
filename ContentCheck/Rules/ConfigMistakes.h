#pragma once

namespace vettle {

class ConfigValidationResult;
class Mistakes;
class ServerGameConfig;
class SharedGameConfig;
class StaticDataFiles;

// What the rules of the configuration accept and no player would: empty tables and references that somebody will
// follow, ids that are plain texts and name nothing, rows without a look, fights without enemies. Each with its file
// and line, which `tables` knows of the rows.
Mistakes FindConfigMistakes(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                            ConfigValidationResult& tables);

} // namespace vettle
