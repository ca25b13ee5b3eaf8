#pragma once

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"

namespace vettle {

// Reads all types of cells in the game's tables.
const ConfigCellParser& GameCells();

} // namespace vettle
