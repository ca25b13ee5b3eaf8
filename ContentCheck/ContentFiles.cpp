#include "ContentCheck/ContentFiles.h"

#include "Platform/Engine/Render/GameFiles.h"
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

void CheckPlaces(const std::string& file, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check) {
    CheckPlaces(file, PlacesIn(ReadGameFile(file)), problems, check);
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
