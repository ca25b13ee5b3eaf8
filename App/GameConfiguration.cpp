#include "App/GameConfiguration.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

namespace fs = std::filesystem;

fs::path ConfigTablesFolder() { return GameFile("Content") / "Config"; }
fs::path ConfigArchiveFile() { return GameFile("Content") / "Config.archive"; }

static LoadedConfig CreateLoadedConfig(const GameConfigs& configs, const ConfigArchive& archive) {
    return {.shared = configs.shared,
            .server = configs.server,
            .baselineHash = archive.Hash(),
            .patchesHash = {},
            .experiments = {}};
}

static LoadedConfig LoadFromArchive() {
    ConfigValidationResult problems;
    const auto archive = ConfigArchive::FromBytes(ReadGameFile("Content/Config.archive"));
    const GameConfigs configs = ImportGameConfigs(archive, problems);
    if (problems.ErrorCount() == 0) return CreateLoadedConfig(configs, archive);
    throw std::runtime_error("the archive of the configuration can't be used:\n" + ListErrors(problems));
}

// The tables have priority, because the archive may be outdated or come from another version of vettle-config.
LoadedConfig LoadGameConfig() {
    const fs::path tables = ConfigTablesFolder();
    if (!fs::exists(tables)) return LoadFromArchive();
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(tables), problems);
    if (problems.ErrorCount() == 0) return CreateLoadedConfig(configs, ExportGameConfigs(configs));
    throw std::runtime_error("the tables of the configuration have errors:\n" + ListErrors(problems));
}

} // namespace vettle
