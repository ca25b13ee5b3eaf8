#include "App/ContentCheck.h"

#include "App/CodeTexts.h"
#include "App/ConfigMistakes.h"
#include "App/ContentWords.h"
#include "App/GameHost.h"
#include "App/Mistakes.h"
#include "App/NumberRules.h"
#include "App/WidgetsInReserve.h"
#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Engine/UI/LayoutCheck.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/NearestNames.h"
#include "Services/Analytics/ProviderSettings.h"
#include "Services/Device/Addresses.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Server/EventOverlaps.h"
#include "SharedCode/Server/OperationsPlan.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using Json = nlohmann::json;

struct File {
    std::string folder; // "Layouts"
    std::string name;   // in it, without its ending: "MapEpisode/Junkyard"

    std::string Path() const { return "Content/" + folder + "/" + name + ".json"; }
};

std::vector<File> FilesIn(const std::string& folder) {
    const std::filesystem::path root = GameFile("Content/" + folder);
    std::vector<File> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root))
        if (entry.path().extension() == ".json")
            files.push_back({folder, entry.path().lexically_relative(root).replace_extension().string()});
    std::ranges::sort(files, {}, &File::name);
    return files;
}

// "sky/depth", "sky/shapes/3/color": what a scenery doesn't know it would pass over.
void CheckProperty(const JsonPlace& place) {
    const auto depth = std::ranges::count(place.path, '/');
    if (depth == 1) Require(place.name, Scenery::PropertiesOfLayers(), "property");
    if (depth == 3 && place.path.find("/shapes/") != place.path.npos)
        Require(place.name, Scenery::PropertiesOfShapes(), "property");
}

// What `check` throws is a problem of that line.
void CheckPlaces(const std::string& file, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check) {
    for (const JsonPlace& place : PlacesIn(ReadGameFile(file))) {
        try {
            check(place);
        } catch (const std::exception& problem) {
            problems.push_back(Format("{0}:{1}, {2}: {3}", file, place.line, place.path, problem.what()));
        }
    }
}

void CheckWords(const File& file, const ContentWords& words, std::vector<std::string>& problems) {
    std::map<std::string, int> lines;
    std::string repeated; // what is in it needs no word
    CheckPlaces(file.Path(), problems, [&](const JsonPlace& place) {
        const auto [first, isNew] = lines.try_emplace(place.path, place.line);
        if (!repeated.empty() && place.path.starts_with(repeated)) return;
        if (!isNew && !place.path.empty()) {
            repeated = place.path + "/";
            throw std::invalid_argument(Format("it stands in line {0}, too", first->second));
        }
        if (file.folder == "Sceneries") CheckProperty(place);
        if (file.folder == "Data" || file.folder == "Tutorials") CheckNumber(place);
        if (place.isText) words.Check(file.folder, place);
    });
}

void CheckAllWords(std::vector<std::string>& problems) {
    Look look;
    const ContentWords words(look);
    for (const char* folder : {"Animations", "Data", "Layouts", "Pictures", "Sceneries", "Tutorials"})
        for (const File& file : FilesIn(folder)) CheckWords(file, words, problems);
}

// A layout bears the name of its class, or that of a template.
std::optional<NodeKind> FindView(const std::string& layout, Catalogue& catalogue) {
    std::vector<NodeKind> kinds = NodeKind::All();
    std::ranges::copy(WidgetsInReserve(), std::back_inserter(kinds));
    const auto own = std::ranges::find(kinds, layout, &NodeKind::name);
    if (own != kinds.end()) return *own;
    if (!catalogue.Has(layout, typeid(Node))) return std::nullopt;
    const auto reference = catalogue.LoadNow<Node>(layout);
    return dynamic_cast<const NodeTemplate&>(*reference.Load()->asset).Kind();
}

// What can't be loaded is logged by the catalogue.
void LoadAll(Catalogue& catalogue) {
    for (const File& file : FilesIn("Data")) // each enemy has a key of its own, and has been read with the levels
        if (file.name != "EnemyStaticData") catalogue.LoadNow<LoadedAsset>(file.name);
    for (const File& file : FilesIn("Tutorials")) catalogue.LoadNow<LoadedAsset>("Tutorials/" + file.name);
    const Json sounds = Json::parse(ReadGameFolder("Content/Sounds"));
    for (const char* kind : {"sounds", "music"})
        for (const auto& [name, score] : sounds.at(kind).items()) catalogue.LoadNow<LoadedAsset>("Sounds/" + name);
}

// The numbers of each row, and what it says is to be loaded: its card, its looks, its pop-up, its picture.
void CheckRows(const GameConfigBase& config, const ContentWords& words, const std::vector<std::string>& known,
               Mistakes& mistakes) {
    const auto check = [&](const JsonPlace& place) {
        const auto isIn = [&](const char* name) { return place.path.find(name) != place.path.npos; };
        CheckNumber(place);
        if (!place.isText || place.text.empty()) return;
        if (isIn("EntryIcon")) words.CheckPicture(place.text);
        if (isIn("AssetKey") || isIn("AddressableKey") || isIn("AddressablePath")) Require(place.text, known, "asset");
    };
    VisitRows(config, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        for (const JsonPlace& place : PlacesIn(WriteJson(entry.record(), row))) {
            try {
                check(place);
            } catch (const std::exception& problem) {
                mistakes.Add(entry.name, Text(key), problem.what(), place.path, place.text);
            }
        }
    });
}

bool IsScenery(std::string_view name) {
    return name == "scenery" || name == "landmark" || name == "wagon" || name == "chapterSceneries";
}

// Templates, films and places that the game's data names.
void CheckTemplates(const std::vector<std::string>& known, std::vector<std::string>& problems) {
    std::vector<std::string> places;
    for (const File& file : FilesIn("Sceneries")) places.push_back(file.name);
    for (const File& file : FilesIn("Data"))
        CheckPlaces(file.Path(), problems, [&](const JsonPlace& place) {
            if (!place.isText || place.text.empty()) return;
            if (place.name == "card" || place.name == "sectionContentReference") Require(place.text, known, "template");
            if (place.name == "clip") Require(place.text, known, "film");
            if (place.name == "sound") Require("Sounds/" + place.text, known, "sound");
            if (file.name == "EventBundleStaticData" && IsScenery(place.name)) Require(place.text, places, "scenery");
        });
}

// Those on a path, without the numbers of elements.
void AddNames(const std::string& path, std::set<std::string>& names) {
    std::istringstream parts(path);
    for (std::string name; std::getline(parts, name, '/');)
        if (!name.empty() && !IsDigit(name[0])) names.insert(name);
}

void RequireParts(const std::string& path, const std::vector<std::string>& known) {
    std::set<std::string> names;
    AddNames(path, names);
    for (const std::string& name : names) Require(name, known, "part");
}

// A part that a view doesn't have would stand still.
void CheckPartsOfAnimations(std::vector<std::string>& problems) {
    std::set<std::string> names = LayoutCheck::NamesOfParts();
    for (const File& file : FilesIn("Layouts"))
        for (const JsonPlace& place : PlacesIn(ReadGameFile(file.Path()))) AddNames(place.path, names);
    const std::vector<std::string> known(names.begin(), names.end());
    for (const File& file : FilesIn("Animations"))
        CheckPlaces(file.Path(), problems, [&](const JsonPlace& place) {
            const bool isRow = place.path.starts_with("timelines/") || place.path.find("/moves/") != place.path.npos;
            if (place.isText && isRow && place.path.ends_with("/2")) RequireParts(place.text, known);
        });
}

// What a lesson waits for. A name that no screen has would keep a new player where he is.
void CheckTargetsOfLessons(const SharedGameConfig& config, std::vector<std::string>& problems) {
    std::set<std::string> names = LayoutCheck::NamesOfParts();
    names.insert(
        {"GameHubEntryCardItem", "blueprint", "EnemyRobot_0", "EnemyRobot_1", "EnemyRobot_2"}); // made for rows
    for (const AbilityConfig& ability : config.abilitiesConfig) names.insert(ability.abilityId.String());
    const std::vector<std::string> known(names.begin(), names.end());
    for (const File& file : FilesIn("Tutorials"))
        CheckPlaces(file.Path(), problems, [&](const JsonPlace& place) {
            if (place.name != "tap" && place.name != "of" && place.name != "targetObjectName") return;
            RequireParts(place.text, known);
        });
}

// Everything that needs the running game, which logs what it stumbles over.
void CheckInGame(const GameConfigs& configs, ConfigValidationResult& tables, ContentReport& report) {
    GameHost host;
    Loop& loop = host.game.engine.loop;
    loop.log = [&](const LogEntry& entry) {
        if (entry.level > LogLevel::Information) report.problems.push_back(entry.text);
    };
    host.RunUntil([&] { return loop.services != nullptr; }, std::chrono::seconds(5));
    Catalogue& catalogue = host.game.engine.catalogue;
    LoadAll(catalogue);
    Mistakes mistakes(tables);
    Look look;
    const ContentWords words(look);
    CheckRows(*configs.shared, words, catalogue.Keys(), mistakes);
    CheckRows(*configs.server, words, catalogue.Keys(), mistakes);
    report.problems.insert(report.problems.end(), mistakes.all.begin(), mistakes.all.end());
    for (const File& file : FilesIn("Sceneries")) std::make_unique<Scenery>()->Show(file.name);
    CheckTemplates(catalogue.Keys(), report.problems);
    CheckTargetsOfLessons(*configs.shared, report.problems);
    CheckPartsOfAnimations(report.problems);
    const std::vector<File> layouts = FilesIn("Layouts");
    std::set<std::string> bases{"Parts"}; // of any view: others are tried with those that begin with them
    for (const File& file : layouts)
        if (const auto layout = host.game.engine.stage.layouts.Get(file.name)) bases.insert(layout->Like());
    for (const File& file : layouts) {
        if (const std::optional<NodeKind> view = FindView(file.name, catalogue))
            LayoutCheck::Check(file.name, *view);
        else if (!bases.contains(file.name))
            report.unused.push_back(file.name);
    }
    loop.log = nullptr;
}

// The desktop's store and the game have to speak of the same products.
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
            throw std::invalid_argument("nobody sells it" +
                                        NearestNames(place.name, {products.begin(), products.end()}));
        if (prices.at(place.name) <= 0) throw std::invalid_argument("it costs nothing");
    });
}

void CheckTexts(const SharedGameConfig& config, ContentReport& report) {
    std::vector<std::string> languages;
    for (const LanguageInfo& language : config.languages) languages.push_back(language.languageId.String());
    report.problems = FindProblemsInTexts(languages);
    for (const std::string& language : languages)
        if (!IsTranslatedTo(LanguageId(language)))
            report.problems.push_back("Content/Config/Languages.csv: no file of Content/Texts has a column " +
                                      language);
    const Language english = ReadLanguage("en");
    for (const std::string& problem : FindTextsMissingInCode(english))
        report.problems.push_back("Content/Texts: " + problem);
    for (const auto& [language, count] : CountMissingTexts())
        if (count > 0) report.notes.push_back(Format("{0} texts are not translated to {1}", count, language));
}

// When events take place, and what players read of them.
void CheckOperations(const GameConfigs& configs, ContentReport& report) {
    const auto plan =
        ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")), *configs.shared, *configs.server);
    for (const EventOverlap& overlap : FindOverlaps(*plan, *configs.server))
        (overlap.isHarmful ? report.problems : report.notes)
            .push_back("Content/Operations/Events.csv: " + overlap.ToString());
    VisitRows(*configs.server, [&](const ConfigEntry& entry, const void*, const std::string& key) {
        if (entry.name.ends_with("Templates") && !plan->events.ContainsKey(LiveOpsEventTemplateId(key)))
            report.notes.push_back(Format(
                "Content/Operations/Events.csv: {0} of {1} stands in no line, so it never begins", key, entry.name));
    });
}

// Of the files that the game only reads when somebody needs them.
void CheckSettings(std::vector<std::string>& problems) {
    const auto read = [&](const char* file, const std::function<void()>& read) {
        try {
            read();
        } catch (const std::exception& problem) {
            problems.push_back(std::string(file) + ": " + problem.what());
        }
    };
    read("Content/Addresses.json", [] { (void)FromJson<Addresses>(ReadGameFile("Content/Addresses.json")); });
    read("Content/Providers.json", [] { (void)ProviderSettings::Read(); });
    read("Content/StorePrices.json", [] { (void)ReadStorePrices(); });
    for (const File& file : FilesIn("Animations"))
        read(file.Path().c_str(), [&] { (void)AnimationLibrary(ReadGameFile(file.Path())); });
}

// Of all files, also of those that the game asks for later.
std::vector<std::string> FindFaultsInJson() {
    std::vector<std::string> faults;
    const std::filesystem::path game = GameFile("Content").parent_path();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(game / "Content")) {
        if (entry.path().extension() != ".json") continue;
        const std::string file = entry.path().lexically_relative(game).string();
        if (const auto fault = FindFault(ReadGameFile(file)))
            faults.push_back(Format("{0}:{1}: {2}", file, fault->line, fault->text));
    }
    std::ranges::sort(faults);
    return faults;
}

} // namespace

ContentReport CheckContent(const GameConfigs& configs, ConfigValidationResult& tables) {
    ContentReport report;
    report.problems = FindFaultsInJson();
    if (!report.problems.empty()) return report; // what isn't there would look wrong everywhere else
    const auto run = [&](const std::function<void()>& check) {
        try {
            check();
        } catch (const std::exception& problem) {
            report.problems.emplace_back(problem.what());
        }
    };
    run([&] { CheckTexts(*configs.shared, report); });
    run([&] { CheckAllWords(report.problems); });
    run([&] { CheckOperations(configs, report); });
    run([&] {
        Catalogue catalogue;
        const std::shared_ptr<StaticDataFiles> data = ReadGameData();
        AddGameData(catalogue, data); // from then on its records find each other
        for (std::string& mistake : FindConfigMistakes(*configs.shared, *configs.server, *data, tables))
            report.problems.push_back(std::move(mistake));
    });
    run([&] { CheckSettings(report.problems); });
    run([&] { CheckStore(*configs.shared, report.problems); });
    run([&] { CheckInGame(configs, tables, report); });
    std::set<std::string> told; // what keeps the game from starting, more than once
    std::erase_if(report.problems, [&](const std::string& problem) { return !told.insert(problem).second; });
    return report;
}

} // namespace vettle
