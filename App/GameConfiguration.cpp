#include "App/GameConfiguration.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"

#include <sys/stat.h>

namespace vettle {

namespace fs = std::filesystem;

fs::path ConfigTablesFolder() { return GameFile("Content") / "Config"; }
fs::path ConfigArchiveFile() { return GameFile("Content") / "Config.archive"; }

// Returns the time of the last change of the file's status, in ns. Unlike the modification time, it also changes when
// an old file is moved or restored.
static std::int64_t GetChangeTime(const fs::path& file) {
    struct stat status{};
    if (::stat(file.c_str(), &status) != 0) throw std::runtime_error("can't look at " + file.string());
    return status.st_ctim.tv_sec * std::int64_t{1'000'000'000} + status.st_ctim.tv_nsec;
}

// The archive must also be newer than the program, which may read archives differently than the program that wrote it.
// The folder's own time shows whether tables were deleted.
static bool IsUpToDate(const fs::path& archive, const fs::path& tables) {
    if (!fs::exists(archive)) return false;
    if (!fs::exists(tables)) return true;
    const auto isOlder = [written = GetChangeTime(archive)](const fs::path& source) {
        return GetChangeTime(source) < written;
    };
    return isOlder("/proc/self/exe") && isOlder(tables) && std::ranges::all_of(fs::directory_iterator(tables), isOlder);
}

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

LoadedConfig LoadGameConfig() {
    const fs::path tables = ConfigTablesFolder();
    if (IsUpToDate(ConfigArchiveFile(), tables)) {
        try {
            return LoadFromArchive();
        } catch (const std::exception& error) {
            if (!fs::exists(tables)) throw;
            LogError(Format("The tables take the place of the archive: {0}", error.what()));
        }
    }
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(tables), problems);
    if (problems.ErrorCount() == 0) return CreateLoadedConfig(configs, ExportGameConfigs(configs));
    throw std::runtime_error("the tables of the configuration have errors:\n" + ListErrors(problems));
}

} // namespace vettle
