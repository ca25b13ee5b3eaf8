// Builds the configuration from its tables, checks it, and writes the archive for a game without tables. Also checks
// the other files in Content.
#include "App/GameConfiguration.h"
#include "ContentCheck/ContentCheck.h"
#include "ContentCheck/InGame/Owner.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"

using namespace vettle;

namespace {
constexpr char kUsage[] =
    "vettle-config check [TABLES]\n"
    "    Checks the tables in this folder. Without a folder, it checks everything in Content.\n"
    "vettle-config build [TABLES [ARCHIVE]] [SOURCE=None]...\n"
    "    Builds the archive, which a game without tables loads. With EventsSource=None, it keeps its old events.\n"
    "vettle-config owner\n"
    "    Creates the saved player who owns everything. The check uses this player to find what a change takes away.\n"
    "Exit codes: 0 the configuration is good, 1 it has errors, 2 the command could not run.\n";

void Write(const std::filesystem::path& path, std::string_view bytes) {
    const std::filesystem::path unfinished = path.string() + ".new";
    std::ofstream file(unfinished, std::ios::binary);
    file << bytes;
    file.close();
    if (!file) throw std::runtime_error("can't write " + unfinished.string());
    std::filesystem::rename(unfinished, path);
}

std::optional<ConfigArchive> Read(const std::filesystem::path& archive) {
    std::ifstream file(archive, std::ios::binary);
    if (!file) return std::nullopt;
    return ConfigArchive::FromBytes(std::string(std::istreambuf_iterator(file), {}));
}

void PrintBuildSummary(const std::vector<SpreadsheetTable>& fetched) {
    std::size_t rows = 0;
    for (const SpreadsheetTable& table : fetched) rows += table.rows.size();
    std::fprintf(stderr, "built from %zu rows in %zu tables\n", rows, fetched.size());
}

bool Build(const std::filesystem::path& tables, const std::optional<std::filesystem::path>& archive,
           const VettleGameConfigBuildParameters& parameters, bool isForAllContent) {
    if (!std::filesystem::is_directory(tables)) throw std::runtime_error(tables.string() + " is no folder");
    const auto before = parameters.IsIncremental() && archive ? Read(*archive) : std::nullopt;
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(tables), problems, parameters,
                                                 before ? &*before : nullptr, &PrintBuildSummary);
    for (const ValidationMessage& problem : problems.messages) std::puts(ToLine(problem).c_str());
    if (problems.ErrorCount() > 0) return false;
    if (archive) Write(*archive, ExportGameConfigs(configs).ToBytes());
    if (!isForAllContent) return true;
    const std::filesystem::path content = GameFile("Content");
    if (std::filesystem::exists("Content") && !std::filesystem::equivalent("Content", content))
        std::fprintf(stderr, "checks %s, not the Content of the current folder\n", content.c_str());
    const ContentReport report = CheckContent(configs, problems);
    for (const std::string& problem : report.problems) std::puts(problem.c_str());
    for (const std::string& note : report.notes) std::fprintf(stderr, "%s\n", note.c_str());
    std::string unused;
    for (const std::string& layout : report.unused) unused += " " + layout;
    if (!unused.empty()) std::fprintf(stderr, "layouts that no screen uses:%s\n", unused.c_str());
    return report.problems.empty() && report.unused.empty();
}
} // namespace

int main(int count, char** arguments) {
    std::vector<std::string> words(arguments + 1, arguments + count);
    const auto isChoice = [](const std::string& word) { return word.find('=') != word.npos; };
    const auto choices = std::ranges::stable_partition(words, std::not_fn(isChoice));
    const std::vector<std::string> sources(choices.begin(), choices.end());
    words.erase(choices.begin(), choices.end());
    const bool isBuild = !words.empty() && words[0] == "build";
    const bool isOwner = words == std::vector<std::string>{"owner"} && sources.empty();
    if (words.empty() || (!isBuild && !isOwner && words[0] != "check") || words.size() > (isBuild ? 3 : 2)) {
        std::fputs(kUsage, stderr);
        return 2;
    }
    try {
        if (isOwner) {
            RecreateOwner();
            return 0;
        }
        auto parameters = VettleGameConfigBuildParameters::CreateWithCsvFileSources();
        for (const std::string& choice : sources) {
            const std::size_t middle = choice.find('=');
            parameters.Choose(choice.substr(0, middle), choice.substr(middle + 1));
        }
        const auto tables = words.size() > 1 ? std::filesystem::path(words[1]) : ConfigTablesFolder();
        std::optional<std::filesystem::path> archive;
        if (isBuild) archive = words.size() > 2 ? std::filesystem::path(words[2]) : ConfigArchiveFile();
        return Build(tables, archive, parameters, words.size() == 1 && !isBuild) ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 2;
    }
}
