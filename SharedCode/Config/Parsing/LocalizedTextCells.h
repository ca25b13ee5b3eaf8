#pragma once

#include "Platform/Values/LocalizedText.h"

namespace vettle {

class ConfigCellLexer;
class ConfigCellParser;

// One word for all languages, or a line like `en: "Trophy"` for each.
LocalizedText ParseLocalizedText(const ConfigCellParser& parser, ConfigCellLexer& lexer);

} // namespace vettle
