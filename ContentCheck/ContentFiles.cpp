#include "ContentCheck/ContentFiles.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"

namespace vettle {

std::vector<ContentFile> FilesIn(const std::string& folder) {
    const std::filesystem::path root = GameFile("Content/" + folder);
    std::vector<ContentFile> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root))
        if (entry.path().extension() == ".json")
            files.push_back({folder, entry.path().lexically_relative(root).replace_extension().string()});
    std::ranges::sort(files, {}, &ContentFile::name);
    return files;
}

std::string PlaceOfRow(const char* folder, std::string_view table, const std::string& key) {
    const std::string file = Format("Content/{0}/{1}.csv", folder, table);
    const SpreadsheetTable rows = ParseCsv(ReadGameFile(file), "", file);
    const auto row = std::ranges::find(rows.rows, key, [](const auto& each) { return each.Cell(0); });
    return Format("{0}:{1}, {2}", file, row == rows.rows.end() ? 1 : row->line, key);
}

void CheckPlaces(const std::string& file, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check) {
    CheckPlaces(file, ReadJsonPlaces(ReadGameFile(file)), problems, check);
}

void CheckPlaces(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check) {
    for (const JsonPlace& place : places) {
        try {
            check(place);
        } catch (const std::exception& problem) {
            problems.push_back(Format("{0}:{1}, {2}: {3}", file, place.line, place.path, problem.what()));
        }
    }
}

} // namespace vettle
