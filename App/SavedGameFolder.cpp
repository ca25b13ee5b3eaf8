#include "App/SavedGameFolder.h"

#include "Platform/Values/Format.h"

#include <regex>
#include <unistd.h>

namespace vettle {

namespace fs = std::filesystem;

namespace {

// Includes copies of damaged files.
bool IsSavedFile(const std::string& name) {
    static const std::regex kNames(R"((accounts\.(index|copy)|orders(\.copy)?|player-\d+\.[01]\.save)(\.aside-\d+)?)"
                                   R"(|preferences\.json(\.broken)?|promo_shows\.bin|store)");
    return std::regex_match(name, kNames);
}

// Also finds the link in "gift/", which the system takes for the folder behind it.
bool IsLink(const fs::path& folder) {
    const fs::path place = folder.lexically_normal();
    std::error_code none; // a missing folder is no link
    return fs::is_symlink(place.has_filename() ? place : place.parent_path(), none);
}

// The player's own link leads to a saved game or to a folder without files, for example on a new disk.
void RefuseLinkToOtherFiles(const fs::path& folder) {
    const auto has = [&](const char* name) { return fs::exists(folder / name); };
    if (!IsLink(folder) || !fs::is_directory(folder)) return;
    if (has("accounts.index") || has("accounts.copy") || (has("game.log") && has("lock"))) return;
    for (const auto& entry : fs::directory_iterator(folder))
        if (!entry.is_directory())
            throw std::runtime_error(Format("{0} is a link to a folder without a saved game.\nDelete the link, or let "
                                            "it lead to an empty folder: a saved game from another player could reach "
                                            "your private files through it.",
                                            folder.string()));
}

void RefuseLink(const fs::directory_entry& entry) {
    if (entry.is_symlink() || entry.is_other())
        throw std::runtime_error(Format("{0} is a link, pipe or device.\nDelete it: a saved game from another player "
                                        "could reach your private files through it.\nIf the link is your own, put the "
                                        "file itself there.",
                                        entry.path().string()));
}

} // namespace

void CheckOwnFolder(const fs::path& folder) {
    RefuseLinkToOtherFiles(folder);
    for (const fs::path& place : {folder, folder / "analytics"}) {
        std::error_code none; // in a folder that can't be entered, the game can't open anything either
        if (!fs::is_directory(place, none)) continue;
        // This throws if the folder can't be listed, because the game could still open links in it.
        for (const auto& entry : fs::directory_iterator(place)) {
            RefuseLink(entry);
            if (IsSavedFile(entry.path().filename()) && !std::ifstream(entry.path()))
                throw std::runtime_error(Format("{0} can't be read.\nGive your user the right to read all files of the "
                                                "folder, then start the game again.",
                                                entry.path().string()));
        }
    }
}

void CreateTargetFolder(const fs::path& folder) {
    if (IsLink(folder)) throw std::runtime_error(folder.string() + " is a link. Name the folder to which it leads");
    fs::create_directories(folder);
    if (::access(folder.c_str(), R_OK | W_OK | X_OK) != 0)
        throw std::runtime_error(folder.string() + " can't be written");
}

MemoryFiles ReadSavedGame(const fs::path& folder) {
    RefuseLinkToOtherFiles(folder);
    MemoryFiles files;
    for (const auto& entry : fs::directory_iterator(folder)) {
        const std::string name = entry.path().filename();
        if (!IsSavedFile(name)) continue;
        RefuseLink(entry);
        files.Write(name, DiskFiles(folder).Read(name).value());
    }
    return files;
}

} // namespace vettle
