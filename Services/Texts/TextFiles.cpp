#include "Services/Texts/TextFiles.h"

#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Values/Format.h"

namespace vettle {

static void AddTexts(Language& language, const SpreadsheetTable& table) {
    const auto columnOf = [&](std::string_view name) {
        const auto found = std::ranges::find(table.columns.cells, name);
        return static_cast<std::size_t>(found - table.columns.cells.begin()); // one that is missing is empty
    };
    const std::size_t key = columnOf("Key"), english = columnOf("en"), wanted = columnOf(language.languageId.View());
    for (const SpreadsheetTable::Row& row : table.rows) {
        const Text name(row.Cell(key));
        if (language.translations.Contains(name))
            throw std::runtime_error(table.file + ": the text " + name.String() + " stands somewhere else, too");
        language.translations.Add(name, Text(row.Cell(wanted).empty() ? row.Cell(english) : row.Cell(wanted)));
    }
}

static std::vector<SpreadsheetTable> ReadTables() {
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
    for (const SpreadsheetTable& table : ReadTables()) AddTexts(language, table);
    return language;
}

bool IsTranslatedTo(const LanguageId& language) {
    return std::ranges::any_of(ReadTables(), [&](const SpreadsheetTable& table) {
        return std::ranges::count(table.columns.cells, language.View()) > 0;
    });
}

// "{0}" or "{0:N0}".
static bool ShowsValue(std::string_view text, char number) {
    return text.find(std::string{'{', number}) != std::string_view::npos;
}

std::vector<std::string> FindProblemsInTexts() {
    std::vector<std::string> problems;
    std::map<std::string, std::string, std::less<>> places; // of the keys
    for (const SpreadsheetTable& table : ReadTables()) {
        const std::vector<std::string>& columns = table.columns.cells; // the key, English, the other languages
        for (const SpreadsheetTable::Row& row : table.rows) {
            const std::string place = Format("{0}:{1}", table.file, row.line);
            const auto [other, isNew] = places.try_emplace(std::string(row.Cell(0)), place);
            if (!isNew) problems.push_back(Format("{0}: {1} stands in {2}, too", place, row.Cell(0), other->second));
            for (std::size_t column = 2; column < columns.size(); ++column)
                for (char number = '0'; number <= '9'; ++number)
                    if (!row.Cell(column).empty() &&
                        ShowsValue(row.Cell(1), number) != ShowsValue(row.Cell(column), number))
                        problems.push_back(Format("{0}, {1}: {2} and {3} don't both show {4}", place, row.Cell(0),
                                                  columns[1], columns[column], std::string{'{', number, '}'}));
        }
    }
    return problems;
}

} // namespace vettle
