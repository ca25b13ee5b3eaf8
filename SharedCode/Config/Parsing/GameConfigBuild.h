#pragma once

#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "SharedCode/Config/Parsing/BuildParameters.h"

namespace vettle {

class ConfigArchive;
class ConfigValidationResult;
class ServerGameConfig;
class SharedGameConfig;
struct ValidationMessage;

// One version of the configuration: a part that client and server share, and a part for the server alone.
struct GameConfigs {
    std::shared_ptr<SharedGameConfig> shared;
    std::shared_ptr<ServerGameConfig> server;
};

// Called after a build without errors.
using GameConfigPostBuild = std::function<void(const std::vector<SpreadsheetTable>& fetched)>;

// Reads all tables and resolves their references. Validates them if there were no errors before. Do not use a
// configuration if `problems` contains errors.
GameConfigs BuildGameConfigs(
    const SourceFetcherProvider& fetchers, ConfigValidationResult& problems,
    const VettleGameConfigBuildParameters& parameters = VettleGameConfigBuildParameters::CreateWithCsvFileSources(),
    const ConfigArchive* before = nullptr, const GameConfigPostBuild& postBuild = {});

// Reads the archive of an earlier build.
GameConfigs ImportGameConfigs(const ConfigArchive& archive, ConfigValidationResult& problems);
ConfigArchive ExportGameConfigs(const GameConfigs& configs);

// Such as "Offers.csv:12: starter_pack, Rewards: Invalid reward type in config: Gems".
std::string ToLine(const ValidationMessage& problem);
std::string ListErrors(const ConfigValidationResult& problems); // one line for each error

} // namespace vettle
