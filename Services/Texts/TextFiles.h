#pragma once

#include "Services/Session/BackendClient.h"

namespace vettle {

// All texts of one language, from the tables in Content/Texts. What is not translated stands there in English. Refuses
// a key that stands in two places.
Language ReadLanguage(const LanguageId& language);
bool IsTranslatedTo(const LanguageId& language); // at least in part

// Columns that are no language, keys that stand in two places, translations that show other values than the English
// text.
std::vector<std::string> FindProblemsInTexts(const std::vector<std::string>& languages);
// Of each of them, which shows English instead.
std::map<std::string, int> CountMissingTexts(const std::vector<std::string>& languages);

} // namespace vettle
