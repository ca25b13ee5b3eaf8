#include "App/GameConfiguration.h"

#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

namespace fs = std::filesystem;

fs::path ConfigTablesFolder() { return GameFile("Content") / "Config"; }
fs::path ConfigArchiveFile() { return GameFile("Content") / "Config.archive"; }

static bool IsUpToDate(const fs::path& archive, const fs::path& tables) {
    if (!fs::exists(archive)) return false;
    return !fs::exists(tables) || std::ranges::none_of(fs::directory_iterator(tables), [&](const auto& table) {
        return table.last_write_time() > fs::last_write_time(archive);
    });
}

static LoadedConfig WithHash(const GameConfigs& configs, const ConfigArchive& archive) {
    return {.shared = configs.shared,
            .server = configs.server,
            .baselineHash = archive.Hash(),
            .patchesHash = {},
            .experiments = {}};
}

LoadedConfig LoadGameConfig() {
    const fs::path tables = ConfigTablesFolder(), file = ConfigArchiveFile();
    ConfigValidationResult problems;
    if (IsUpToDate(file, tables)) {
        const auto archive = ConfigArchive::FromBytes(ReadGameFile("Content/Config.archive"));
        const GameConfigs configs = ImportGameConfigs(archive, problems);
        if (problems.ErrorCount() == 0) return WithHash(configs, archive);
        throw std::runtime_error("the archive of the configuration can't be used:\n" + ErrorsIn(problems));
    }
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(tables), problems);
    if (problems.ErrorCount() == 0) return WithHash(configs, ExportGameConfigs(configs));
    throw std::runtime_error("the tables of the configuration have errors:\n" + ErrorsIn(problems));
}

} // namespace vettle
