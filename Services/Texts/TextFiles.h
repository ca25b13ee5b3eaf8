#pragma once

#include "Services/Session/BackendClient.h"

namespace vettle {

struct SpreadsheetTable;

std::vector<SpreadsheetTable> ReadTextTables(); // all tables in Content/Texts

// Reads all texts of one language from the tables in Content/Texts. Texts without a translation are in English. If a
// key occurs twice, the first text is used.
Language ReadLanguage(const LanguageId& language);
bool IsTranslatedTo(const LanguageId& language); // true if at least one table has this language

// Finds mistakes in the tables, such as unknown languages, duplicate keys, and translations with other placeholders
// than the English text.
std::vector<std::string> FindProblemsInTexts(const std::vector<std::string>& languages);
struct MissingTexts {
    int count = 0;
    std::string first; // the file, line and key of the first one
};
// Counts the missing texts of each language. The game shows these in English.
std::map<std::string, MissingTexts> FindMissingTexts(const std::vector<std::string>& languages);

} // namespace vettle
