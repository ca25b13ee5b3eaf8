#pragma once

#include "Platform/Backend/BackendGame.h"

namespace vettle {

std::filesystem::path ConfigTablesFolder(); // edited by designers
std::filesystem::path ConfigArchiveFile();  // built from the tables; may be missing

// Loads the game configuration from the archive, or from the tables if they are newer. Throws an exception that lists
// all errors.
LoadedConfig LoadGameConfig();

} // namespace vettle
