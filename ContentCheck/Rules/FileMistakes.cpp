#include "ContentCheck/Rules/FileMistakes.h"

#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/ContentWords.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/UI/FigureDrawing.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/SuggestNames.h"
#include "Services/Analytics/ProviderSettings.h"
#include "Services/Device/Addresses.h"
#include "SharedCode/Config/SharedGameConfig.h"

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

} // namespace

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
                (void)ParseCsv(ReadGameFile(file), "", file);
            } catch (const UnreadableTable& table) {
                faults.emplace_back(table.what());
            }
        }
    }
    std::ranges::sort(faults);
    return faults;
}

void CheckAllWords(std::vector<std::string>& problems) {
    Look look;
    const ContentWords words(look);
    for (const char* folder : {"Animations", "Data", "Layouts", "Pictures", "Sceneries", "Sounds", "Tutorials"})
        for (const ContentFile& file : FilesIn(folder)) CheckWords(file, words, problems);
}

void CheckStore(const SharedGameConfig& config, std::vector<std::string>& problems) {
    const std::map<std::string, double> prices = ReadStorePrices();
    std::set<std::string> products;
    for (const InAppProductInfo& product : config.inAppProducts) products.insert(product.productId.String());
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

} // namespace vettle
