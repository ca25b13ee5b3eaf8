#include "ContentCheck/ContentWords.h"

#include "Platform/Engine/Core/Ease.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/List.h"
#include "Platform/Values/SuggestNames.h"
#include "Services/Texts/TextFiles.h"

#include <nlohmann/json.hpp>

namespace vettle {

static std::vector<std::string> ReadIconNames() {
    std::vector<std::string> names;
    const auto icons = nlohmann::json::parse(ReadGameFile("Fonts/Icons.json"));
    for (const auto& [name, code] : icons.items()) names.push_back(name);
    return names;
}

void Require(std::string_view name, const std::vector<std::string>& known, const char* what) {
    if (!HasItem(known, name))
        throw std::invalid_argument(Format("there is no {0} {1}", what, name) + SuggestNames(name, known));
}

void RequireAmong(std::string_view name, const std::vector<std::string>& sorted, const char* what) {
    if (!std::ranges::binary_search(sorted, name)) Require(name, sorted, what);
}

ContentWords::ContentWords(Look& look) : _look(look), _icons(ReadIconNames()) {
    for (const auto& [key, text] : ReadLanguage("en").translations) _texts.push_back(key.String());
    const auto pictures = nlohmann::json::parse(ReadGameFolder("Content/Pictures"));
    for (const auto& [name, row] : pictures.items()) _pictures.push_back(name);
    for (const Ease ease : ValuesOf<Ease>()) _eases.push_back(ToName(ease));
    for (const JsonPlace& place : ReadJsonPlaces(ReadGameFile("Content/Data/SkinsData.json")))
        if (place.name == "skinName") _skins.push_back(place.text);
    std::ranges::sort(_icons);
    std::ranges::sort(_texts);
    std::ranges::sort(_pictures);
}

// "hintDescriptionLocalizationKey", "fullName", "freeOpenChestAvailableTitle"
static bool IsTextOfData(std::string_view name) {
    constexpr std::array kEnds{"Key",         "Keys",     "Title",     "Titles",      "title",
                               "Description", "fullName", "shortName", "description", "elementShort"};
    return std::ranges::any_of(kEnds, [&](std::string_view end) { return name.ends_with(end); });
}

// "taskIcons/WinNBattles", "skillTypeHeal", "positiveEnergy"
static bool IsPictureOfData(const JsonPlace& place) {
    return place.path.ends_with("Icons/" + place.name) || place.name.starts_with("skillType") ||
           place.name.ends_with("Energy");
}

// A box of a robot, such as "edge 0 104 92 16 8". No robot is larger than 400.
static void CheckPlacesOfBox(const std::string& box) {
    constexpr double kMaxCoordinate = 1000;
    std::istringstream words(box);
    for (std::string word; words >> word;)
        if (word[0] != '#' && std::abs(std::strtod(word.c_str(), nullptr)) > kMaxCoordinate)
            throw std::invalid_argument(word + " is too far away from the robot");
}

// In "E7 .*6 A6" the number after "*" is the length in steps.
static void CheckNotes(const std::string& notes) {
    constexpr int kMaxSteps = 1000; // the longest rest has 507
    for (std::size_t at = notes.find('*'); at != notes.npos; at = notes.find('*', at + 1))
        if (const auto steps = std::atoll(notes.c_str() + at + 1); steps < 1 || steps > kMaxSteps)
            throw std::invalid_argument("wrong length of a note: " + notes.substr(at, notes.find(' ', at) - at));
}

void ContentWords::Check(const std::string& folder, const JsonPlace& place) const {
    const std::string& name = place.name;
    const auto isOneOf = [&](auto... names) { return ((name == names) || ...); };
    const bool isLayout = folder == "Layouts"; // LayoutCheck checks the other words of layouts
    if (place.text.starts_with("common_") || place.text.starts_with("feature_") || place.text.starts_with("push_") ||
        (isLayout && name == "key") || (folder == "Data" && IsTextOfData(name)) ||
        (folder == "Tutorials" && isOneOf("say", "text", "localizationTextKey")))
        return RequireAmong(place.text, _texts, "text");
    if (isLayout && name == "wears" && place.path.ends_with("/2")) return Require(place.text, _skins, "skin");
    const std::size_t space = place.text.find(' ');
    if (isLayout && name != "text" && space != place.text.npos && IsIcon(place.text.substr(0, space)))
        return CheckPicture(place.text); // "circle night"
    if (isLayout && name == "frame") return (void)_look.GetBox(place.text);
    if (folder == "Pictures") RequireAmong(place.text.substr(0, space), _icons, "icon");
    if (folder == "Pictures" || isOneOf("sprite", "spritePerLevel", "icon") || name.ends_with("Sprite") ||
        name.ends_with("Icon") || name.ends_with("Icons") || name.ends_with("BG") ||
        (folder == "Data" && IsPictureOfData(place)))
        return CheckPicture(place.text);
    if (!isLayout && (isOneOf("color", "colorValue", "below") || name.ends_with("Color") || name.ends_with("Border")))
        return (void)_look.GetColor(place.text);
    if (folder == "Animations") CheckRow(place);
    if (folder == "Sounds" && name == "notes") CheckNotes(place.text);
    if (folder == "Data" && (place.path.starts_with("skins/") || place.name == "boxes")) CheckPlacesOfBox(place.text);
    if (folder == "Sceneries" && name == "corner") Require(place.text, {"round"}, "corner");
}

void ContentWords::CheckMove(std::string_view property, const std::string& value) const {
    if (property == "color") return (void)_look.GetColor(value);
    if (property == "sprite") return CheckPicture(value);
    throw std::invalid_argument("expected a value without quotes, not '" + value + "'");
}

void ContentWords::CheckPicture(const std::string& text) const {
    if (text.empty() || std::ranges::binary_search(_pictures, text)) return;
    const std::size_t space = std::min(text.find(' '), text.size());
    if (space < text.size()) (void)_look.GetColor(text.substr(space + 1));
    const std::string icon = text.substr(0, space);
    if (IsIcon(icon)) return;
    if (space < text.size()) return Require(icon, _icons, "icon"); // a picture has its own color
    std::vector<std::string> known = _icons;
    known.insert(known.end(), _pictures.begin(), _pictures.end());
    Require(icon, known, "picture");
}

// [start, length, part, property, value, ease]
void ContentWords::CheckRow(const JsonPlace& place) const {
    if (place.path.ends_with("/3")) Require(place.text, TimelineProperties(), "property");
    if (place.path.ends_with("/5")) Require(place.text, _eases, "ease");
}

} // namespace vettle
