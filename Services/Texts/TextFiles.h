#pragma once

#include "Services/Session/BackendClient.h"

namespace vettle {

// All texts of one language, from the tables in Content/Texts. What is not translated stands there in English. Where a
// key stands in two places, the first one holds.
Language ReadLanguage(const LanguageId& language);
bool IsTranslatedTo(const LanguageId& language); // at least in part

// Columns that are no language, keys that stand in two places, translations that show other values than the English
// text.
std::vector<std::string> FindProblemsInTexts(const std::vector<std::string>& languages);
struct MissingTexts {
    int count = 0;
    std::string first; // its file, line and key
};
// Of each language that lacks some, and shows English instead.
std::map<std::string, MissingTexts> FindMissingTexts(const std::vector<std::string>& languages);

} // namespace vettle
