#pragma once

#include "Platform/Model/PlayerProperties.h"

namespace vettle {

class ConfigCellLexer;
class ConfigCellParser;

// Reads "PlayerLevel", "PlayerCurrency/Vuvo" or "MapSectorMaxLevelAtDifficulty/Junkyard/Hard".
Poly<PlayerPropertyIdRoot> ParsePlayerProperty(const ConfigCellParser& parser, ConfigCellLexer& lexer);

} // namespace vettle
