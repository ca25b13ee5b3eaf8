#pragma once

#include "SharedCode/Tasks/TaskConfigBase.h"

namespace vettle {

class ConfigCellLexer;
class ConfigCellParser;

// Reads a cell such as "DealNDamage: GameMode: Saga. BattleCount: InOneBattle".
Poly<TaskConfigBase> ParseTaskConfig(const ConfigCellParser& parser, ConfigCellLexer& lexer);

} // namespace vettle
