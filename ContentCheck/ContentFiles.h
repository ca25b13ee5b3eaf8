// The files in Content that designers write, and the places of errors in them.
#pragma once

namespace vettle {

struct JsonPlace;

struct ContentFile {
    std::string folder; // "Layouts"
    std::string name;   // path in the folder without extension: "MapEpisode/Junkyard"

    std::string Path() const { return "Content/" + folder + "/" + name + ".json"; }
};
std::vector<ContentFile> FilesIn(const std::string& folder); // JSON files, sorted by name

// "Content/Operations/Mails.csv:39, 300"
std::string PlaceOfRow(const char* folder, std::string_view table, const std::string& key);

// Calls `check` for each value. An exception of `check` becomes a problem with the line of the value.
void CheckPlaces(const std::string& file, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check);
void CheckPlaces(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check); // for a file that is already read

} // namespace vettle
