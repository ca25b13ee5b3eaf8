// Checks of the folders that contain saved games. A folder from another player can contain links to any file of this
// user, or be one itself: through them, the game would change these files, or copy them into another saved game.
#pragma once

#include "Platform/Engine/Core/Files.h"

namespace vettle {

// Throws if the game would change other files through links in this folder, or replace files that it can't read. A
// missing folder is accepted.
void CheckOwnFolder(const std::filesystem::path& folder);
// Creates the folder for `--save`. Throws if it can't be written, or if it is a link and so leads somewhere else.
void CreateTargetFolder(const std::filesystem::path& folder);
// Reads the files of a saved game, and no others from its folder.
MemoryFiles ReadSavedGame(const std::filesystem::path& folder);

} // namespace vettle
