#include "Services/Texts/TextFiles.h"

#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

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

} // namespace vettle
