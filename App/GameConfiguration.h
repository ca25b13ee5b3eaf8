#pragma once

#include "Platform/Backend/BackendGame.h"

namespace vettle {

std::filesystem::path ConfigTablesFolder(); // edited by designers
std::filesystem::path ConfigArchiveFile();  // built from the tables, for a game without them

// Loads the game configuration from the tables, or from the archive if there are no tables. Throws an exception that
// lists all errors.
LoadedConfig LoadGameConfig();

} // namespace vettle
