#include "Services/Texts/TextFiles.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/List.h"
#include "Platform/Values/SuggestNames.h"

namespace vettle {

static void AddTexts(Language& language, const SpreadsheetTable& table) {
    const auto columnOf = [&](std::string_view name) {
        const auto found = std::ranges::find(table.columns.cells, name);
        return static_cast<std::size_t>(found - table.columns.cells.begin()); // cells of a missing column are empty
    };
    const std::size_t key = columnOf("Key"), english = columnOf("en"), wanted = columnOf(language.languageId.View());
    for (const SpreadsheetTable::Row& row : table.rows) {
        const Text name(row.Cell(key));
        if (language.translations.Contains(name)) continue;
        language.translations.Add(name, Text(row.Cell(wanted).empty() ? row.Cell(english) : row.Cell(wanted)));
    }
}

std::vector<SpreadsheetTable> ReadTextTables() {
    std::set<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(GameFile("Content/Texts")))
        if (entry.path().extension() == ".csv") files.insert(entry.path().filename());
    std::vector<SpreadsheetTable> tables;
    for (const std::string& file : files)
        tables.push_back(ParseCsv(ReadGameFile("Content/Texts/" + file), file, "Content/Texts/" + file));
    return tables;
}

Language ReadLanguage(const LanguageId& id) {
    Language language{.languageId = id, .translations = Empty};
    for (const SpreadsheetTable& table : ReadTextTables()) AddTexts(language, table);
    return language;
}

bool IsTranslatedTo(const LanguageId& language) {
    return std::ranges::any_of(
        ReadTextTables(), [&](const SpreadsheetTable& table) { return HasItem(table.columns.cells, language.View()); });
}

// Finds placeholders such as "{0}" and "{0:N0}".
static bool HasPlaceholder(std::string_view text, char number) {
    return text.find(std::string{'{', number}) != std::string_view::npos;
}

// Whether a placeholder has no closing bracket. The screen would display it as text.
static bool HasUnclosedPlaceholder(std::string_view text) {
    for (std::size_t start = text.find('{'); start != text.npos; start = text.find('{', start + 1)) {
        const std::size_t next = text.find_first_of("{}", start + 1);
        if (next == text.npos || text[next] == '{') return true;
    }
    return false;
}

std::vector<std::string> FindProblemsInTexts(const std::vector<std::string>& languages) {
    std::vector<std::string> problems;
    std::map<std::string, std::string, std::less<>> places; // the file and line of each key
    for (const SpreadsheetTable& table : ReadTextTables()) {
        const std::vector<std::string>& columns = table.columns.cells; // the key, English, the other languages
        const auto report = [&](int line, const std::string& what) {
            problems.push_back(Format("{0}:{1}, {2}", table.file, line, what));
        };
        if (columns.size() < 2 || columns[0] != "Key" || columns[1] != "en")
            report(table.columns.line, "the first two columns must be Key and en");
        for (std::size_t column = 1; column < columns.size(); ++column)
            if (!HasItem(languages, columns[column]))
                report(table.columns.line,
                       "there is no language " + columns[column] + SuggestNames(columns[column], languages));
        for (const SpreadsheetTable::Row& row : table.rows) {
            const std::string key(row.Cell(0));
            if (key.empty()) report(row.line, "a text has no key");
            const auto [other, isNew] = places.try_emplace(key, Format("{0}:{1}", table.file, row.line));
            if (!isNew) report(row.line, Format("{0}: duplicate key, also in {1}", key, other->second));
            if (row.Cell(1).empty()) report(row.line, key + ": the English text is missing");
            if (row.cells.size() > columns.size())
                report(row.line, key + ": the row has too many cells; a text with a comma must be in quotes");
            for (std::size_t column = 1; column < columns.size(); ++column) {
                const std::string_view text = row.Cell(column);
                if (HasUnclosedPlaceholder(text))
                    report(row.line, Format("{0}, {1}: a {2} is not closed", key, columns[column], "{"));
                for (char number = '0'; number <= '9'; ++number)
                    if (!text.empty() && HasPlaceholder(row.Cell(1), number) != HasPlaceholder(text, number))
                        report(row.line, Format("{0}: only one of {1} and {2} contains {3}", key, columns[1],
                                                columns[column], std::string{'{', number, '}'}));
            }
        }
    }
    return problems;
}

std::map<std::string, MissingTexts> FindMissingTexts(const std::vector<std::string>& languages) {
    std::map<std::string, MissingTexts> missing;
    for (const SpreadsheetTable& table : ReadTextTables())
        for (const std::string& language : languages) {
            const auto column = std::ranges::find(table.columns.cells, language) - table.columns.cells.begin();
            for (const SpreadsheetTable::Row& row : table.rows)
                if (row.Cell(static_cast<std::size_t>(column)).empty() && missing[language].count++ == 0)
                    missing[language].first = Format("{0}:{1}, {2}", table.file, row.line, std::string(row.Cell(0)));
        }
    return missing;
}

} // namespace vettle
