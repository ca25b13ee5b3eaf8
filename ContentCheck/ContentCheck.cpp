#include "ContentCheck/ContentCheck.h"

#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/ContentWords.h"
#include "ContentCheck/InGame/ContentInGame.h"
#include "ContentCheck/Mistakes.h"
#include "ContentCheck/Outliers/EmptyCells.h"
#include "ContentCheck/Outliers/EventDates.h"
#include "ContentCheck/Outliers/ForgottenMembers.h"
#include "ContentCheck/Outliers/IdsAndAmounts.h"
#include "ContentCheck/Outliers/OddValues.h"
#include "ContentCheck/Outliers/WorseBargains.h"
#include "ContentCheck/Rules/CodeNames.h"
#include "ContentCheck/Rules/ComposedNames.h"
#include "ContentCheck/Rules/ConfigMistakes.h"
#include "ContentCheck/Rules/LessonMistakes.h"
#include "ContentCheck/Rules/MissingMembers.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "ContentCheck/Rules/UnreadValues.h"
#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/Render/RichText.h"
#include "Platform/Engine/UI/FigureDrawing.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Records/References.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/SuggestNames.h"
#include "Platform/Values/Utf8.h"
#include "Services/Analytics/ProviderSettings.h"
#include "Services/Device/Addresses.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "Services/Texts/FallbackFonts.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Server/EventOverlaps.h"
#include "SharedCode/Server/OperationsPlan.h"

#include <future>

namespace vettle {
namespace {

// Finds misspelt properties, which the game would ignore. Their paths look like "sky/depth" or "sky/shapes/3/color".
void CheckProperty(const JsonPlace& place) {
    const auto depth = std::ranges::count(place.path, '/');
    if (depth == 1) Require(place.name, Scenery::PropertiesOfLayers(), "property");
    if (depth == 3 && place.path.find("/shapes/") != place.path.npos)
        Require(place.name, Scenery::PropertiesOfShapes(), "property");
}

// All properties of a state of an animator or a skeleton.
const std::vector<std::string> kProperties{"name",  "length", "pose",    "keys",   "layer",
                                           "loops", "next",   "trigger", "inStep", "moves"};

// A row of a timeline is [start, length, part, property, value, ease].
class MoveCheck {
public:
    explicit MoveCheck(const ContentWords& words) : _words(words) {}

    void Check(const JsonPlace& place) {
        const auto depth = std::ranges::count(place.path, '/');
        if (depth == 0 && !place.path.empty()) Require(place.name, {"animators", "skeletons", "timelines"}, "group");
        if (depth == 3 && place.path.ends_with(place.name)) Require(place.name, kProperties, "property");
        if (depth == (place.path.starts_with("timelines/") ? 3 : 5)) {
            if (place.path.ends_with("/0")) return CheckDrawingNumber(place, "begins");
            if (place.path.ends_with("/1")) return CheckDrawingNumber(place, "lasts");
        }
        if (place.isText && place.path.ends_with("/3")) {
            _property = place.text;
            _value = place.path.substr(0, place.path.size() - 1) + "4";
        } else if (!_value.empty() && place.path.starts_with(_value)) {
            CheckDrawingNumber(place, _property);
            if (place.isText) _words.CheckMove(_property, place.text);
        }
    }

private:
    const ContentWords& _words;
    std::string _property, _value; // of the row: the property, and the path to its value
};

// "sky/shapes/3/box" is [x, y, width, height].
void CheckSize(const JsonPlace& place) {
    if (place.name == "box" && (place.path.ends_with("/2") || place.path.ends_with("/3")) && !place.isText &&
        std::strtod(place.text.c_str(), nullptr) <= 0)
        throw std::invalid_argument("a shape of this size is invisible");
}

// These texts may be empty in the file: a label's text and a picture's name, which the code sets later, and the part in
// a row of a timeline, which then means the view itself.
void CheckIsNotEmpty(const std::string& folder, const JsonPlace& place) {
    if (!place.isText || !place.text.empty() || (folder == "Animations" && place.name != "pose")) return;
    if (folder != "Layouts" || (place.name != "text" && place.name != "sprite"))
        throw std::invalid_argument("the text is empty");
}

void CheckWords(const ContentFile& file, const ContentWords& words, std::vector<std::string>& problems) {
    std::unordered_map<std::string, int> lines;
    std::string repeated; // path of an entry that appears twice; its contents are not reported again
    MoveCheck moves(words);
    const std::vector<JsonPlace> places = ReadJsonPlaces(ReadGameFile(file.Path()));
    CheckPlaces(file.Path(), places, problems, [&](const JsonPlace& place) {
        const auto [first, isNew] = lines.try_emplace(place.path, place.line);
        if (!repeated.empty() && place.path.starts_with(repeated)) return;
        if (!isNew && !place.path.empty()) {
            repeated = place.path + "/";
            throw std::invalid_argument(Format("the same name already stands in line {0}", first->second));
        }
        CheckIsNotEmpty(file.folder, place);
        if (file.folder == "Sceneries") CheckProperty(place);
        if (file.folder == "Sceneries") CheckSize(place);
        if (file.folder == "Animations")
            moves.Check(place);
        else if (file.folder == "Layouts" || file.folder == "Sceneries")
            CheckDrawingNumber(place, place.name == "scale" ? "scale of a part" : place.name);
        else
            CheckNumber(place);
        if (place.isText) words.Check(file.folder, place);
    });
    if (file.folder != "Layouts" && file.folder != "Sceneries") return;
    for (const JsonPlace* place : FindWrongLengths(places))
        problems.push_back(Format("{0}:{1}, {2}: the list has too few or too many numbers", file.Path(), place->line,
                                  place->path.substr(0, place->path.rfind('/'))));
}

void CheckAllWords(std::vector<std::string>& problems) {
    Look look;
    const ContentWords words(look);
    for (const char* folder : {"Animations", "Data", "Layouts", "Pictures", "Sceneries", "Sounds", "Tutorials"})
        for (const ContentFile& file : FilesIn(folder)) CheckWords(file, words, problems);
}

// Content/StorePrices.json, which the simulated store reads, must name the same products as the tables.
void CheckStore(const SharedGameConfig& config, std::vector<std::string>& problems) {
    const std::map<std::string, double> prices = ReadStorePrices();
    std::set<std::string> products;
    for (const InAppProductInfo& product : config.inAppProducts) products.insert(product.productId.AsText().String());
    for (const std::string& product : products)
        if (!prices.contains(product))
            problems.push_back(Format("Content/StorePrices.json: no price for {0}", product));
    CheckPlaces("Content/StorePrices.json", problems, [&](const JsonPlace& place) {
        if (place.path.empty()) return;
        if (!products.contains(place.name))
            throw std::invalid_argument("no such product in InAppProducts" +
                                        SuggestNames(place.name, {products.begin(), products.end()}));
        if (prices.at(place.name) <= 0) throw std::invalid_argument("the price must be greater than 0");
        const auto isNear = [&](const auto& other) {
            return other.first != place.name && prices.at(place.name) <= kOutlierFactor * other.second;
        };
        if (prices.size() > 1 && std::ranges::none_of(prices, isNear))
            throw std::invalid_argument(place.text + " is far more than all other prices");
    });
}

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
    MissingNames names = FindNamesMissingInContent(english);
    std::ranges::move(names.problems, std::back_inserter(report.problems));
    std::ranges::move(names.notes, std::back_inserter(report.notes));
    std::ranges::move(FindMissingComposedNames(english), std::back_inserter(report.problems));
    for (const auto& [language, missing] : FindMissingTexts(languages))
        report.notes.push_back(missing.first + ": no translation to " + language +
                               (missing.count > 1 ? Format(", and {0} more texts have none", missing.count - 1) : ""));
}

// Checks the names of events and chapters, and the mails.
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

std::optional<ModelDuration> LengthOf(const LiveOpsEventTemplateId& event, const OperationsPlan& plan) {
    const PlannedEvent* const planned = plan.events.Find(event);
    if (!planned || !planned->schedule) return std::nullopt;
    const EpochTime start = ToTime(planned->schedule->start);
    return Add(start, planned->schedule->duration) - start;
}

// A chapter that opens after the end of the event is never played.
void CheckChapters(const ServerGameConfig& events, const OperationsPlan& plan, Mistakes& mistakes) {
    for (const auto& event : events.dayByDayTemplates) {
        const DayByDayEventContent& week = *event.content;
        const ModelDuration length = LengthOf(event.templateId, plan).value_or(week.userRelativeEventDuration);
        const ModelDuration last = week.chapterUnlockInterval * (week.chapters.Size() - 1);
        const auto inDays = [](ModelDuration span) {
            return ToPlainText(std::round(span.ToSeconds() / 86'400 * 10) / 10);
        };
        if (length > ModelDuration() && last >= length)
            mistakes.Add("DayByDayTemplates", event.templateId.AsText(),
                         Format("the last chapter opens after {0} days, but the event ends after {1}", inDays(last),
                                inDays(length)),
                         "ChapterUnlockInterval");
    }
}

// Players can't reach a stage that needs more points than all missions give, unless offers sell points.
void CheckPointsOfSeasons(const ServerGameConfig& events, const OperationsPlan& plan, Mistakes& mistakes) {
    for (const auto& event : events.seasonPassTemplates) {
        const SeasonPassEventContent& season = *event.content;
        const auto length = LengthOf(event.templateId, plan);
        // the season never begins, or its interval is reported elsewhere
        if (!length || season.missionResetIntervalSeconds < 1) continue;
        int asked = 0, given = 0;
        for (const auto& chapter : season.chapters)
            for (const auto& stage : chapter->stages) asked += stage->pointsToComplete;
        for (const auto& pool : season.missionPools) {
            int points = 0;
            for (const auto& mission : pool->tasks) points += mission->rewardPointsAmount;
            given = std::max(given, points);
        }
        given *= static_cast<int>(std::ceil(length->ToSeconds() / season.missionResetIntervalSeconds));
        if (asked > given)
            mistakes.Note(
                "SeasonPassTemplates", event.templateId.AsText(),
                Format("all stages together need {0} points, but all missions together give {1}", asked, given),
                "Chapters[].Stages[].PointsToComplete");
    }
}

void CheckMails(const OperationsPlan& plan, ContentReport& report) {
    std::map<int, std::string> gifts; // mail ids by day
    for (const PlannedMail& mail : plan.mails) {
        const std::string id = std::to_string(mail.mailId);
        const bool hasTitle = !mail.title.localizations.IsEmpty(), hasText = !mail.body.localizations.IsEmpty();
        if (mail.day) gifts[*mail.day] = id;
        if (hasTitle && hasText) continue;
        if (hasTitle || hasText)
            report.problems.push_back(PlaceOfRow("Operations", "Mails", id) + ": the title or the text is missing");
        else if (!mail.day) // a daily gift needs no text
            report.problems.push_back(PlaceOfRow("Operations", "Mails", id) + ": the title and the text are missing");
    }
    for (int last = -1; const auto& [day, mail] : gifts)
        if (const int missing = std::exchange(last, day) + 1; missing < day)
            report.notes.push_back(PlaceOfRow("Operations", "Mails", mail) +
                                   Format(": this is the gift for day {0}, but day {1} has none", day, missing));
}

// Checks the dates of events, and the texts of events and mails.
void CheckOperations(const GameConfigs& configs, const OperationsPlan& plan, ConfigValidationResult& tables,
                     ContentReport& report) {
    const EpochTime now(std::chrono::floor<std::chrono::milliseconds>(SystemClock().UtcNow()));
    std::ranges::move(FindOddDates(plan, *configs.server, now), std::back_inserter(report.notes));
    Mistakes mistakes(tables);
    FindOddDates(*configs.shared, now, mistakes);
    CheckChapters(*configs.server, plan, mistakes);
    CheckPointsOfSeasons(*configs.server, plan, mistakes);
    report.Add(mistakes);
    CheckTextsOfRows("Config", *configs.server, *configs.shared, report);
    CheckTextsOfRows("Operations", plan, *configs.shared, report);
    CheckMails(plan, report);
    for (const EventOverlap& overlap : FindOverlaps(plan, *configs.server, now))
        (overlap.isHarmful ? report.problems : report.notes)
            .push_back("Content/Operations/Events.csv: " + overlap.ToString());
    VisitRows(plan, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        for (const JsonPlace& place : ReadJsonPlaces(WriteJson(entry.record(), row))) try {
                CheckNumber(place);
            } catch (const std::exception& problem) {
                report.problems.push_back(
                    Format("{0}, {1}: {2}", PlaceOfRow("Operations", entry.name, key), place.path, problem.what()));
            }
    });
    VisitRows(*configs.server, [&](const ConfigEntry& entry, const void*, const std::string& key) {
        if (entry.name.ends_with("Templates") && !plan.events.ContainsKey(LiveOpsEventTemplateId(key)))
            report.notes.push_back(Format(
                "Content/Operations/Events.csv: no line for {0} of {1}, so this event never begins", key, entry.name));
    });
}

std::vector<std::string> FindOutliers() {
    std::vector<std::string> notes;
    const auto add = [&](const std::vector<std::string>& found) {
        notes.insert(notes.end(), found.begin(), found.end());
    };
    ForgottenMembers members;
    IdsAndAmounts words;
    for (const char* folder : {"Content/Config", "Content/Operations"})
        for (const auto& entry : std::filesystem::directory_iterator(GameFile(folder))) {
            const std::string name = std::string(folder) + "/" + entry.path().filename().string();
            if (!name.ends_with(".csv")) continue;
            const SpreadsheetTable table = ParseCsv(ReadGameFile(name), entry.path().stem().string(), name);
            add(FindEmptyCells(table));
            add(FindOddValues(table));
            words.Add(table);
        }
    for (const ContentFile& file : FilesIn("Data")) {
        const std::vector<JsonPlace> places = ReadJsonPlaces(ReadGameFile(file.Path()));
        add(FindOddValues(file.Path(), places));
        members.Add(file.Path(), places);
        words.Add(file.Path(), places);
    }
    members.Add("Content/Providers.json", ReadJsonPlaces(ReadGameFile("Content/Providers.json")));
    for (const char* folder : {"Layouts", "Sceneries", "Sounds", "Tutorials"})
        for (const ContentFile& file : FilesIn(folder)) {
            const std::vector<JsonPlace> places = ReadJsonPlaces(ReadGameFile(file.Path()));
            if (file.folder == "Sounds" || file.folder == "Tutorials") add(FindUpperOutliers(file.Path(), places));
            members.Add(file.Path(), places);
        }
    add(members.Find());
    add(words.Find());
    add(FindRepeatedTurns(ReadGameFile("Content/Data/TutorialLevelStaticData.json")));
    const auto read = [](const std::string& file) { return ParseCsv(ReadGameFile(file), "", file); };
    add(FindWorseBargains(read("Content/Config/Offers.csv"), read("Content/Config/GachaChests.csv"),
                          ReadStorePrices()));
    return notes;
}

// Checks files that the game reads only when they are needed.
void CheckSettings(std::vector<std::string>& problems) {
    const auto read = [&](const char* file, const std::function<void()>& readFile) {
        try {
            readFile();
        } catch (const std::exception& problem) {
            problems.push_back(std::string(file) + ": " + problem.what());
        }
    };
    for (const char* file : {"Content/Addresses.json", "Content/Look.json", "Content/Providers.json"})
        CheckPlaces(file, problems, [](const JsonPlace& place) { CheckIsNotEmpty("", place); });
    read("Content/Addresses.json", [] {
        for (const JsonPlace& place :
             ReadJsonPlaces(ToJson(FromJson<Addresses>(ReadGameFile("Content/Addresses.json")))))
            if (!place.path.empty() && place.text.find("://") == place.text.npos &&
                place.text.find('@') == place.text.npos)
                throw std::invalid_argument(place.path + " is not an address");
    });
    CheckPlaces("Content/Look.json", problems, [](const JsonPlace& place) {
        if (place.name == "font") Require(place.text, {"Title", "Text"}, "font");
        CheckDrawingNumber(place, place.path.starts_with("texts/") && place.name == "size" ? "textSize" : place.name);
    });
    read("Content/Providers.json", [] { (void)ProviderSettings::Read(); });
    for (const ContentFile& file : FilesIn("Animations"))
        read(file.Path().c_str(), [&] { (void)AnimationLibrary(ReadGameFile(file.Path())); });
}

// Also checks files that the game does not read at its start.
std::vector<std::string> FindUnreadableFiles() {
    std::vector<std::string> faults;
    const std::filesystem::path game = GameFile("Content").parent_path();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(game / "Content")) {
        const std::string file = entry.path().lexically_relative(game).string();
        if (entry.path().extension() == ".json") {
            if (const auto fault = FindSyntaxError(ReadGameFile(file)))
                faults.push_back(Format("{0}:{1}: {2}", file, fault->line, fault->text));
            else if (file == "Content/Data/SkinsData.json") // all robots are drawn from it
                CheckPlaces(file, faults, [](const JsonPlace& place) {
                    if (place.isText && place.name != "skinName" && place.path.find("/material") == place.path.npos)
                        (void)FigureDrawing({place.text});
                });
        } else if (entry.path().extension() == ".csv") {
            try {
                std::ignore = ParseCsv(ReadGameFile(file), "", file);
            } catch (const UnreadableTable& table) {
                faults.emplace_back(table.what());
            }
        }
    }
    std::ranges::sort(faults);
    return faults;
}

} // namespace

void ContentReport::Add(const Mistakes& mistakes) {
    std::ranges::copy(mistakes.all, std::back_inserter(problems));
    std::ranges::copy(mistakes.notes, std::back_inserter(notes));
}

ContentReport CheckContent(const GameConfigs& configs, ConfigValidationResult& tables) {
    ContentReport report;
    report.problems = FindUnreadableFiles();
    if (!report.problems.empty()) return report; // the other checks would report consequences of the unreadable file
    const auto run = [&](const std::function<void()>& check) {
        try {
            check();
        } catch (const std::exception& problem) {
            report.problems.emplace_back(problem.what());
        }
    };
    // Reads only files, so it can run beside the other checks.
    auto outliers = std::async(std::launch::async, FindOutliers);
    run([&] { CheckTexts(*configs.shared, report); });
    run([&] { CheckAllWords(report.problems); });
    run([&] { std::ranges::move(FindMissingMembers(), std::back_inserter(report.problems)); });
    run([&] { std::ranges::move(FindUnreadValues(ReadGameFile), std::back_inserter(report.problems)); });
    run([&] {
        for (const ContentFile& lesson : FilesIn("Tutorials"))
            std::ranges::move(FindLessonMistakes(lesson, ReadGameFile(lesson.Path())),
                              std::back_inserter(report.problems));
    });
    std::shared_ptr<const OperationsPlan> plan; // null if it has errors
    run([&] {
        plan =
            ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")), *configs.shared, *configs.server);
        CheckOperations(configs, *plan, tables, report);
    });
    run([&] {
        Catalogue catalogue;
        const std::shared_ptr<StaticDataFiles> data = ReadGameData();
        AddGameData(catalogue, data); // links the records to each other
        report.Add(FindConfigMistakes(*configs.shared, *configs.server, *data, tables));
    });
    run([&] { CheckSettings(report.problems); });
    run([&] { CheckStore(*configs.shared, report.problems); });
    run([&] { CheckInGame(configs, plan, tables, report); });
    run([&] { std::ranges::move(outliers.get(), std::back_inserter(report.notes)); });
    std::set<std::string> reported; // several checks report an error that keeps the game from starting
    std::erase_if(report.problems, [&](const std::string& problem) { return !reported.insert(problem).second; });
    return report;
}

} // namespace vettle
