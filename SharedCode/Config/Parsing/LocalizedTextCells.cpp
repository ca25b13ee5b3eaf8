#include "SharedCode/Config/Parsing/LocalizedTextCells.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"

namespace vettle {

static LocalizedText ForAllLanguages(const Text& text) {
    LocalizedText localized;
    for (const char* language :
         {"en", "fr", "de", "it", "es", "uk", "ja", "ko", "ms", "pt", "zh-Hant", "zh-Hans", "ru"})
        localized.localizations.Add(LanguageId(language), text);
    return localized;
}

LocalizedText ParseLocalizedText(const ConfigCellParser& parser, ConfigCellLexer& lexer) {
    LocalizedText localized;
    try {
        if (lexer.CurrentToken().length == lexer.Cell().size()) return ForAllLanguages(lexer.ParseIdentifier());
        while (!lexer.IsAtEnd()) {
            LanguageId language = parser.Parse<LanguageId>(lexer);
            lexer.ParseToken(ConfigToken::Colon);
            localized.localizations.Add(std::move(language), lexer.ParseStringLiteral());
        }
    } catch (const std::exception& error) {
        throw ConfigParseError("Expected a language id, a colon and the quoted text, each language on a new line, or a "
                               "single string without a language, which is then used for all languages",
                               error);
    }
    if (localized.localizations.IsEmpty()) return ForAllLanguages({}); // the cell is blank
    return localized;
}

} // namespace vettle
