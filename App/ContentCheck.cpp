#include "App/ContentCheck.h"

#include "App/CodeTexts.h"
#include "App/ConfigMistakes.h"
#include "App/GameHost.h"
#include "App/Mistakes.h"
#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/Ease.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Engine/UI/LayoutCheck.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/JsonPlaces.h"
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

void Require(std::string_view name, const std::vector<std::string>& known, const char* what) {
    if (std::ranges::find(known, name) == known.end())
        throw std::invalid_argument(Format("there is no {0} {1}", what, name) + NearestNames(name, known));
}

// What a text in a file may name.
class Words {
public:
    explicit Words(Look& look) : _look(look) {
        for (const auto& [key, text] : ReadLanguage("en").translations) _texts.push_back(key.String());
        const Json pictures = Json::parse(ReadGameFolder("Content/Pictures"));
        for (const auto& [name, row] : pictures.items()) _pictures.push_back(name);
        for (const JsonPlace& place : PlacesIn(ReadIconNames())) _icons.push_back(place.name);
        for (const Ease ease : ValuesOf<Ease>()) _eases.push_back(ToName(ease));
    }

    void Check(const std::string& folder, const JsonPlace& place) const {
        const std::string& name = place.name;
        const auto isOneOf = [&](auto... names) { return ((name == names) || ...); };
        const bool isLayout = folder == "Layouts"; // its other words are tried on the views
        if (place.text.starts_with("common_") || place.text.starts_with("feature_") ||
            place.text.starts_with("push_") || (isLayout && name == "key") || name.ends_with("LocalizationKey") ||
            (folder == "Tutorials" && isOneOf("say", "text")))
            return Require(place.text, _texts, "text");
        if (isLayout && name == "frame") return (void)_look.GetBox(place.text);
        if (folder == "Pictures" || isOneOf("sprite", "icon") || name.ends_with("Sprite") || name.ends_with("Icon"))
            return CheckPicture(place.text);
        if (!isLayout && (isOneOf("color", "below") || name.ends_with("Color")))
            return (void)_look.GetColor(place.text);
        if (folder == "Animations") CheckRow(place);
    }

    // "robot-happy brass", or a row of Content/Pictures.
    void CheckPicture(const std::string& text) const {
        if (text.empty() || std::ranges::find(_pictures, text) != _pictures.end()) return;
        const std::size_t space = std::min(text.find(' '), text.size());
        if (space < text.size()) (void)_look.GetColor(text.substr(space + 1));
        const std::string icon = text.substr(0, space);
        if (_look.fonts.FindIcon(icon)) return;
        std::vector<std::string> known = _icons;
        known.insert(known.end(), _pictures.begin(), _pictures.end());
        Require(icon, known, "picture");
    }

private:
    static std::string ReadIconNames() { // `"robot-happy": F1719,` becomes a JSON object
        std::string json = "{";
        std::istringstream lines(ReadGameFile("Fonts/Icons.scss"));
        for (std::string line; std::getline(lines, line);)
            if (const std::size_t end = line.find("\": F"); end != line.npos)
                json += (json.size() > 1 ? "," : "") + line.substr(0, end) + "\": 0";
        return json + "}";
    }

    // [start, length, part, property, value, ease]
    void CheckRow(const JsonPlace& place) const {
        if (place.path.ends_with("/3")) Require(place.text, TimelineProperties(), "property");
        if (place.path.ends_with("/5")) Require(place.text, _eases, "ease");
    }

    Look& _look;
    std::vector<std::string> _texts, _pictures, _icons, _eases;
};

// "sky/depth", "sky/shapes/3/color": what a scenery doesn't know it would pass over.
void CheckProperty(const JsonPlace& place) {
    const auto depth = std::ranges::count(place.path, '/');
    if (depth == 1) Require(place.name, Scenery::PropertiesOfLayers(), "property");
    if (depth == 3 && place.path.find("/shapes/") != place.path.npos)
        Require(place.name, Scenery::PropertiesOfShapes(), "property");
}

// What `check` throws is a problem of that line.
void CheckPlaces(const File& file, std::vector<std::string>& problems,
                 const std::function<void(const JsonPlace& place)>& check) {
    for (const JsonPlace& place : PlacesIn(ReadGameFile(file.Path()))) {
        try {
            check(place);
        } catch (const std::exception& problem) {
            problems.push_back(Format("{0}:{1}, {2}: {3}", file.Path(), place.line, place.path, problem.what()));
        }
    }
}

void CheckWords(const File& file, const Words& words, std::vector<std::string>& problems) {
    try {
        (void)Json::parse(ReadGameFile(file.Path()));
    } catch (const std::exception& problem) {
        problems.push_back(file.Path() + ": " + problem.what());
        return;
    }
    std::map<std::string, int> lines;
    CheckPlaces(file, problems, [&](const JsonPlace& place) {
        const auto [first, isNew] = lines.try_emplace(place.path, place.line);
        if (!isNew && !place.path.empty())
            throw std::invalid_argument(Format("it stands in line {0}, too", first->second));
        if (file.folder == "Sceneries") CheckProperty(place);
        if (place.isText) words.Check(file.folder, place);
    });
}

void CheckAllWords(std::vector<std::string>& problems) {
    Look look;
    const Words words(look);
    for (const char* folder : {"Animations", "Data", "Layouts", "Pictures", "Sceneries", "Tutorials"})
        for (const File& file : FilesIn(folder)) CheckWords(file, words, problems);
}

// A layout bears the name of its class, or that of a template.
std::optional<NodeKind> FindView(const std::string& layout, Catalogue& catalogue) {
    const std::vector<NodeKind> kinds = NodeKind::All();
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

// What a row of the configuration says is to be loaded: its card, its looks, its pop-up, its picture.
void CheckAssetKeys(GameConfigBase& config, const std::vector<std::string>& known, Mistakes& mistakes) {
    Look look;
    const Words words(look);
    const auto check = [&](const JsonPlace& place) {
        const auto isIn = [&](const char* name) { return place.path.find(name) != place.path.npos; };
        if (!place.isText || place.text.empty()) return;
        if (isIn("EntryIcon")) words.CheckPicture(place.text);
        if (isIn("AssetKey") || isIn("AddressableKey") || isIn("AddressablePath")) Require(place.text, known, "asset");
    };
    for (const ConfigEntry& entry : config.Entries()) {
        const ConfigLibraryBase* const table = entry.library ? entry.library(config) : nullptr;
        for (int row = 0; table && row < table->Count(); ++row)
            for (const JsonPlace& place : PlacesIn(WriteJson(table->RowTable(), table->RowAt(row)))) {
                try {
                    check(place);
                } catch (const std::exception& problem) {
                    const Text key(KeyTextOf(table->RowTable(), table->RowAt(row)));
                    mistakes.Add(entry.name, key, problem.what(), place.path);
                }
            }
    }
}

bool IsScenery(std::string_view name) {
    return name == "scenery" || name == "landmark" || name == "wagon" || name == "chapterSceneries";
}

// Templates, films and places that the game's data names.
void CheckTemplates(const std::vector<std::string>& known, std::vector<std::string>& problems) {
    std::vector<std::string> places;
    for (const File& file : FilesIn("Sceneries")) places.push_back(file.name);
    for (const File& file : FilesIn("Data"))
        CheckPlaces(file, problems, [&](const JsonPlace& place) {
            if (!place.isText || place.text.empty()) return;
            if (place.name == "card" || place.name == "sectionContentReference") Require(place.text, known, "template");
            if (place.name == "clip") Require(place.text, known, "film");
            if (file.name == "EventBundleStaticData" && IsScenery(place.name)) Require(place.text, places, "scenery");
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
        CheckPlaces(file, problems, [&](const JsonPlace& place) {
            if (place.name != "tap" && place.name != "of" && place.name != "targetObjectName") return;
            std::istringstream path(place.text);
            for (std::string name; std::getline(path, name, '/');)
                if (!std::isdigit(static_cast<unsigned char>(name[0]))) Require(name, known, "part");
        });
}

// Everything that needs the running game, which logs what it stumbles over.
void CheckInGame(const GameConfigs& configs, ConfigValidationResult& tables, ContentReport& report) {
    GameHost host;
    Loop& loop = host.game.engine.loop;
    host.RunUntil([&] { return loop.services != nullptr; }, std::chrono::seconds(5));
    loop.log = [&](const LogEntry& entry) {
        if (entry.level > LogLevel::Information) report.problems.push_back(entry.text);
    };
    Catalogue& catalogue = host.game.engine.catalogue;
    LoadAll(catalogue);
    Mistakes mistakes(tables);
    CheckAssetKeys(*configs.shared, catalogue.Keys(), mistakes);
    CheckAssetKeys(*configs.server, catalogue.Keys(), mistakes);
    report.problems.insert(report.problems.end(), mistakes.all.begin(), mistakes.all.end());
    for (const File& file : FilesIn("Sceneries")) std::make_unique<Scenery>()->Show(file.name);
    CheckTemplates(catalogue.Keys(), report.problems);
    CheckTargetsOfLessons(*configs.shared, report.problems);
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
    for (const auto& [product, price] : prices)
        if (price <= 0) problems.push_back(Format("Content/StorePrices.json: {0} costs nothing", product));
    for (const auto& [product, price] : prices)
        if (!products.contains(product))
            problems.push_back(Format("Content/StorePrices.json: nobody sells {0}", product));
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
    for (const std::string& key : TextsNamedByCode())
        if (!english.translations.Contains(Text(key)))
            report.problems.push_back("Content/Texts: the game asks for " + key + ", which is in none of the files");
    for (const auto& [language, count] : CountMissingTexts())
        if (count > 0) report.notes.push_back(Format("{0} texts are not translated to {1}", count, language));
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

} // namespace

ContentReport CheckContent(const GameConfigs& configs, ConfigValidationResult& tables) {
    ContentReport report;
    const auto run = [&](const std::function<void()>& check) {
        try {
            check();
        } catch (const std::exception& problem) {
            report.problems.emplace_back(problem.what());
        }
    };
    run([&] { CheckTexts(*configs.shared, report); });
    run([&] { CheckAllWords(report.problems); });
    run([&] {
        const auto plan =
            ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")), *configs.shared, *configs.server);
        for (const std::string& overlap : FindOverlaps(*plan, *configs.server))
            report.problems.push_back("Content/Operations/Events.csv: " + overlap);
    });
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
