#pragma once

#include "Platform/Values/LocalizedText.h"

namespace vettle {

class ConfigCellLexer;
class ConfigCellParser;

// Reads one text for all languages, or a line like `en: "Trophy"` for each language.
LocalizedText ParseLocalizedText(const ConfigCellParser& parser, ConfigCellLexer& lexer);

} // namespace vettle
