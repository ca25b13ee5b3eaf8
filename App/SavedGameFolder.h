// Checks of the folders that contain saved games. A folder from another player can contain links to any file of this
// user, or be one itself: through them, the game would change these files, or copy them into another saved game.
#pragma once

#include "Platform/Engine/Core/Files.h"

namespace vettle {

// Throws if the game can't be played in this folder without changing other files, or without replacing its unreadable
// ones. A missing folder is accepted.
void CheckOwnFolder(const std::filesystem::path& folder);
// Throws if another saved game can't be written into this folder.
void CheckTargetFolder(const std::filesystem::path& folder);
// Reads the files of a saved game, and no others from its folder.
MemoryFiles ReadSavedGame(const std::filesystem::path& folder);

} // namespace vettle
