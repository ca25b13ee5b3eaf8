#include "Platform/Engine/Core/GameFiles.h"

#include "Platform/Engine/Core/Log.h"

#include <nlohmann/json.hpp>

namespace vettle {

std::filesystem::path GameFile(const std::string& name) {
    // A saved game from another player may name any scenery.
    if (name.find("..") != name.npos) throw std::runtime_error("not a file of the game: " + name);
    const std::filesystem::path top = *std::filesystem::path(name).begin(); // such as "Content"
    static const std::filesystem::path start = std::filesystem::read_symlink("/proc/self/exe");
    for (const auto& program : {start, std::filesystem::read_symlink("/proc/self/exe")}) // may be moved while it runs
        for (std::filesystem::path folder = program; folder.has_relative_path();) {
            folder = folder.parent_path();
            if (std::filesystem::exists(folder / name)) return folder / name;
            if (std::filesystem::exists(folder / top)) break; // what is in the folders above belongs to others
        }
    throw std::runtime_error("the game lacks its file " + name);
}

std::string ReadGameFile(const std::string& name) {
    const std::filesystem::path path = GameFile(name);
    std::string text(std::filesystem::file_size(path), '\0');
    std::ifstream(path, std::ios::binary).read(text.data(), std::ssize(text));
    return text;
}

using FileJson = nlohmann::ordered_json;

static void Join(FileJson& all, const FileJson& more, const std::string& path) {
    for (const auto& [key, value] : more.items()) {
        if (!all.contains(key))
            all[key] = value;
        else if (value.is_object() && all[key].is_object())
            Join(all[key], value, path + key + "/");
        else
            throw std::invalid_argument(path + key + " stands in another file, too");
    }
}

std::string ReadGameFolder(const std::string& name) {
    std::set<std::filesystem::path> paths;
    for (const auto& entry : std::filesystem::directory_iterator(GameFile(name)))
        if (entry.path().extension() == ".json") paths.insert(entry.path());
    FileJson all = FileJson::object();
    for (const std::filesystem::path& path : paths) {
        const std::string file = name + "/" + path.filename().string();
        try {
            Join(all, FileJson::parse(ReadGameFile(file)), "");
        } catch (const std::exception& error) {
            LogError(file + ": " + error.what());
        }
    }
    return all.dump();
}

} // namespace vettle
