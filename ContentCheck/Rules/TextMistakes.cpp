#include "ContentCheck/Rules/TextMistakes.h"

#include "ContentCheck/ContentCheck.h"
#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/ContentWords.h"
#include "ContentCheck/Rules/CodeNames.h"
#include "ContentCheck/Rules/ComposedNames.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/Render/RichText.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Records/References.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/Utf8.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "Services/Texts/FallbackFonts.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {
namespace {

// Checks tags such as "<sprite name=lightning-bolt>" and "<color=#FFD54F>". The game fills in "{0}" later.
void CheckTags(std::string text, const ContentWords& words) {
    for (std::size_t at = 0; (at = text.find('<', at)) != text.npos; ++at)
        if (const char next = ToLower(text[at + 1]); next != '/' && next != '#' && (next < 'a' || next > 'z'))
            text[at] = ' '; // as in "1 < 2", "<3" and "<{0} min"
    for (std::size_t at = 0; (at = text.find("#{")) != text.npos;)
        text.replace(at, text.find('}', at) + 1 - at, "#000000");
    for (const TextRun& run : ParseRichText(text, 1).runs) {
        if (run.text == U"<")
            throw std::invalid_argument("players see a tag as text, because it is none of <color=#RRGGBB>, "
                                        "<size=+20>, <sprite name=star>, <link=id> and their ends");
        if (!run.sprite.empty() && !run.sprite.starts_with('{')) words.CheckPicture(run.sprite);
    }
}

// Checks the letters and tags of what players read.
class TextCheck {
public:
    explicit TextCheck(ContentReport& report) : _report(report) {
        const std::shared_ptr<StaticDataFiles> data = ReadGameData();
        data->AddKind<FontAsset>();
        for (const DataRef<FontAsset>& font : data->Get<FontsStaticData>().fonts)
            _look.fonts.AddFallback({font->file.String(), font->face});
    }

    void Check(const std::string& place, const std::string& text) {
        std::u32string letters = FromUtf8(text);
        std::erase(letters, U'\n');
        if (!_look.fonts.FindMissing(letters).empty())
            _report.notes.push_back(place + ": players don't see all letters, because the game's fonts lack some, "
                                            "such as emoji");
        try {
            CheckTags(text, _words);
        } catch (const std::exception& problem) {
            _report.problems.push_back(Format("{0}: {1}", place, problem.what()));
        }
    }

private:
    Look _look;
    const ContentWords _words{_look};
    ContentReport& _report;
};

} // namespace

void CheckTexts(const SharedGameConfig& config, ContentReport& report) {
    std::vector<std::string> languages;
    for (const LanguageInfo& language : config.languages) languages.push_back(language.languageId.String());
    std::ranges::move(FindProblemsInTexts(languages), std::back_inserter(report.problems));
    for (const std::string& language : languages)
        if (!IsTranslatedTo(LanguageId(language)))
            report.problems.push_back("Content/Config/Languages.csv: no file of Content/Texts has a column " +
                                      language);
    const std::string fonts = ReadGameFile("Content/Data/FontAsset.json");
    for (const std::string& language : languages)
        if (const char* const font = GetExtraFontKeyForLanguage(LanguageId(language)); font && !LineOf(fonts, font))
            report.problems.push_back(
                Format("Content/Data/FontAsset.json: no font {0}, which the language {1} needs", font, language));
    const Language english = ReadLanguage("en");
    TextCheck texts(report);
    for (const SpreadsheetTable& table : ReadTextTables())
        for (const SpreadsheetTable::Row& row : table.rows)
            for (std::size_t column = 1; column < table.columns.cells.size(); ++column)
                texts.Check(Format("{0}:{1}, {2}, {3}", table.file, row.line, row.Cell(0), table.columns.cells[column]),
                            std::string(row.Cell(column)));
    CheckNamesInCode(english, report);
    std::ranges::move(FindMissingComposedNames(english), std::back_inserter(report.problems));
    for (const auto& [language, missing] : FindMissingTexts(languages))
        report.notes.push_back(missing.first + ": no translation to " + language +
                               (missing.count > 1 ? Format(", and {0} more texts have none", missing.count - 1) : ""));
}

void CheckTextsOfRows(const char* folder, const GameConfigBase& tables, const SharedGameConfig& config,
                      ContentReport& report) {
    TextCheck texts(report);
    VisitRows(tables, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        const std::string place = PlaceOfRow(folder, entry.name, key);
        std::set<std::string> missing;
        WalkRecords(entry.record(), row, [&](const FoundRecord& found) {
            const auto* const text = found.As<LocalizedText>();
            if (!text || text->localizations.IsEmpty()) return;
            for (const LanguageInfo& language : config.languages)
                if (!text->localizations.Contains(language.languageId)) missing.insert(language.languageId.String());
            for (const auto& [language, translation] : text->localizations)
                texts.Check(Format("{0}, {1}", place, language), translation.String());
        });
        for (const std::string& language : missing) // players with this language would read another one
            (language == "en" ? report.problems : report.notes).push_back(place + ": no translation to " + language);
    });
}

} // namespace vettle
