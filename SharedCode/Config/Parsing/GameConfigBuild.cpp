#include "SharedCode/Config/Parsing/GameConfigBuild.h"

#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigBuild/ConfigBuild.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Config/Parsing/GameCells.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/Rules.h"

namespace vettle {

static GameConfigs MakeEmpty() { return {std::make_shared<SharedGameConfig>(), std::make_shared<ServerGameConfig>()}; }

static void Link(const GameConfigs& configs, ConfigValidationResult& problems) {
    configs.shared->Link(problems);
    configs.shared->ResolveReferencesIn(*configs.server, problems);
}

GameConfigs BuildGameConfigs(const SourceFetcherProvider& fetchers, ConfigValidationResult& problems,
                             const VettleGameConfigBuildParameters& parameters, const ConfigArchive* before,
                             const GameConfigPostBuild& postBuild) {
    const GameConfigs configs = MakeEmpty();
    ConfigBuild build(GameCells(), problems);
    build.Build(*configs.shared, parameters, fetchers, before);
    build.Build(*configs.server, parameters, fetchers, before);
    if (!build.isComplete) return configs; // references to rows of a missing table would be reported as errors
    Link(configs, problems);
    if (problems.ErrorCount() > 0) return configs;

    configs.shared->BuildTimeValidate(problems);
    configs.server->Validate(problems, *configs.shared);
    ValidateRecords(*configs.shared, *configs.shared, problems);
    ValidateRecords(*configs.server, *configs.shared, problems);
    if (postBuild && problems.ErrorCount() == 0) postBuild(build.fetchedSpreadsheets);
    return configs;
}

GameConfigs ImportGameConfigs(const ConfigArchive& archive, ConfigValidationResult& problems) {
    const GameConfigs configs = MakeEmpty();
    archive.ImportInto(*configs.shared, problems);
    archive.ImportInto(*configs.server, problems);
    Link(configs, problems);
    return configs;
}

ConfigArchive ExportGameConfigs(const GameConfigs& configs) {
    ConfigArchive archive(*configs.shared);
    archive.Add(*configs.server);
    return archive;
}

std::string ToLine(const ValidationMessage& problem) {
    std::string line = problem.file.empty() ? problem.sheetName : Format("{0}:{1}", problem.file, problem.line);
    line += problem.level == ConfigLogLevel::Warning ? ": warning: " : ": ";
    line += problem.configKey;
    if (!problem.columnHint.empty()) line += (problem.configKey.empty() ? "" : ", ") + problem.columnHint;
    if (!line.ends_with(": ")) line += ": ";
    // The rest of a summary repeats earlier errors, so it is left out.
    line += problem.message.substr(0, problem.message.find(":\n"));
    std::ranges::replace(line, '\n', ' ');
    return line;
}

std::string ListErrors(const ConfigValidationResult& problems) {
    std::string lines;
    for (const ValidationMessage& problem : problems.messages)
        if (problem.level == ConfigLogLevel::Error) lines += ToLine(problem) + "\n";
    return lines;
}

} // namespace vettle
