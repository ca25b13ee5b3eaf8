// The files of Content that people write, and what is wrong in them.
#pragma once

namespace vettle {

struct JsonPlace;

struct ContentFile {
    std::string folder; // "Layouts"
    std::string name;   // in it, without its ending: "MapEpisode/Junkyard"

    std::string Path() const { return "Content/" + folder + "/" + name + ".json"; }
};
std::vector<ContentFile> FilesIn(const std::string& folder); // of JSON, sorted

// "Content/Operations/Mails.csv:39, 300"
std::string PlaceOfRow(const char* folder, std::string_view table, const std::string& key);

// What `check` throws is a problem of that line.
void CheckPlaces(const std::string& file, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check);
void CheckPlaces(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check); // of one that is read already

} // namespace vettle
