#pragma once

#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "SharedCode/Config/Parsing/BuildParameters.h"

namespace vettle {

class ConfigArchive;
class ConfigValidationResult;
class ServerGameConfig;
class SharedGameConfig;
struct ValidationMessage;

// One version of the configuration: what client and server share, and what is the server's alone.
struct GameConfigs {
    std::shared_ptr<SharedGameConfig> shared;
    std::shared_ptr<ServerGameConfig> server;
};

// What a good build tells at its end.
using GameConfigPostBuild = std::function<void(const std::vector<SpreadsheetTable>& fetched)>;

// Reads all tables, resolves their references, and checks them if nothing has been wrong until then. A configuration
// with errors among its problems is not to be used.
GameConfigs BuildGameConfigs(
    const SourceFetcherProvider& fetchers, ConfigValidationResult& problems,
    const VettleGameConfigBuildParameters& parameters = VettleGameConfigBuildParameters::CreateWithCsvFileSources(),
    const ConfigArchive* before = nullptr, const GameConfigPostBuild& postBuild = {});

GameConfigs ImportGameConfigs(const ConfigArchive& archive, ConfigValidationResult& problems); // built before
ConfigArchive ExportGameConfigs(const GameConfigs& configs);

// "Offers.csv:12: starter_pack, Rewards: Invalid reward type in config: Gems"
std::string ToLine(const ValidationMessage& problem);
std::string ErrorsIn(const ConfigValidationResult& problems); // a line for each

} // namespace vettle
