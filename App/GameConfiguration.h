#pragma once

#include "Platform/Backend/BackendGame.h"

namespace vettle {

std::filesystem::path ConfigTablesFolder(); // what designers edit
std::filesystem::path ConfigArchiveFile();  // what is made of it; may be missing

// The rules of the game, from the archive or, when these are newer, from the tables. Throws with all their errors.
LoadedConfig LoadGameConfig();

} // namespace vettle
