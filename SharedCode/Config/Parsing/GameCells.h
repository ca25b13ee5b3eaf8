#pragma once

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"

namespace vettle {

// Reads all that the cells of the game's tables can hold.
const ConfigCellParser& GameCells();

} // namespace vettle
