#include "Platform/Engine/Render/Look.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/List.h"
#include "Platform/Values/SuggestNames.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using Json = nlohmann::json;

Json ReadJson(const std::string& name) {
    try {
        return Json::parse(ReadGameFile(name));
    } catch (const Json::exception& error) {
        throw std::runtime_error(name + ": " + error.what());
    }
}

template <class T> const T& Get(const std::map<std::string, T, std::less<>>& roles, std::string_view role) {
    const auto found = roles.find(role);
    if (found != roles.end()) return found->second;
    const auto names = std::views::keys(roles);
    throw std::invalid_argument("the look has no " + std::string(role) +
                                SuggestNames(role, {names.begin(), names.end()}));
}

Ground ReadGround(const Json& box) {
    const std::string name = box.value("ground", "any");
    if (name == "night") return Ground::Night;
    if (name == "cream") return Ground::Cream;
    if (name != "any") throw std::invalid_argument("a ground is \"night\" or \"cream\"");
    return Ground::Any;
}

float ReadCorner(const Json& corner) { return corner == "round" ? 1e6f : corner.get<float>(); }

void RequireMembers(const Json& json, std::initializer_list<std::string_view> known) {
    for (const auto& [name, value] : json.items())
        if (!HasItem(known, name))
            throw std::invalid_argument("there is no " + name + SuggestNames(name, {known.begin(), known.end()}));
}

} // namespace

// An error message names the file, line and role.
static void ForEachRole(const char* kind, const std::function<void(const std::string& role, const Json& json)>& read) {
    constexpr const char* kFile = "Content/Look.json";
    const Json look = ReadJson(kFile);
    if (!look.contains(kind)) throw std::runtime_error(std::string(kFile) + " has no " + kind);
    for (const auto& [role, json] : look[kind].items()) {
        try {
            read(role, json);
        } catch (const std::exception& problem) {
            const std::string path = std::string(kind) + "/" + role;
            const std::string line = std::to_string(LineOf(ReadGameFile(kFile), path));
            throw std::runtime_error(kFile + (":" + line) + ", " + path + ": " + problem.what());
        }
    }
}

Look::Look() {
    ForEachRole("colors", [this](const std::string& role, const Json& text) {
        _colors[role] = GetColor(text.get<std::string>());
    });
    for (const auto& [kind, counterparts] :
         {std::pair("inksOnCream", &_inksOnCream), std::pair("boxesOnCream", &_boxesOnCream)})
        ForEachRole(kind, [&](const std::string& role, const Json& text) {
            counterparts->emplace_back(GetColor(role), GetColor(text.get<std::string>()));
        });
    const auto color = [this](const Json& style, const char* key, const char* standard) {
        return GetColor(style.value(key, standard));
    };
    ForEachRole("texts", [&](const std::string& role, const Json& text) {
        RequireMembers(text, {"font", "size", "color", "shadow"});
        _texts[role] = {text.at("font") == "Title" ? Typeface::Title : Typeface::Text, text.at("size"),
                        color(text, "color", "ink"), text.value("shadow", 0.0f)};
    });
    ForEachRole("boxes", [&](const std::string& role, const Json& box) {
        RequireMembers(box, {"color", "below", "corner", "lip", "lipColor", "ink", "openBelow", "ground", "shadow"});
        _boxes[role] = {.color = color(box, "color", "#00000000"),
                        .below = box.contains("below") ? std::optional(color(box, "below", "")) : std::nullopt,
                        .corner = ReadCorner(box.value("corner", Json(0))),
                        .lip = box.value("lip", 0.0f),
                        .lipColor = color(box, "lipColor", "lip"),
                        .ink = color(box, "ink", "ink"),
                        .isOpenBelow = box.value("openBelow", false),
                        .ground = ReadGround(box),
                        .shadow = box.value("shadow", 0.0f)};
    });
    _rows = Json::parse(ReadGameFolder("Content/Pictures")).get<Roles<std::string>>();
}

Color Look::GetColor(std::string_view role) const {
    if (const std::optional<Color> color = Color::Parse(role)) return *color;
    return Get(_colors, role);
}

Color Look::FindCounterpart(const Counterparts& counterparts, Color color) {
    for (const auto& [standard, counterpart] : counterparts)
        if (standard.WithAlpha(color.a) == color) return counterpart.WithAlpha(counterpart.a * color.a);
    return color;
}

const TextStyle& Look::GetText(std::string_view role) const { return Get(_texts, role); }
const BoxStyle& Look::GetBox(std::string_view role) const { return Get(_boxes, role); }

IconStyle Look::GetPicture(std::string_view sprite) {
    if (const auto known = _pictures.find(sprite); known != _pictures.end()) return known->second;
    const auto row = _rows.find(sprite); // such as "hexagon-multiple brass"
    const std::string_view text = row == _rows.end() ? sprite : std::string_view(row->second);
    const std::size_t space = text.find(' ');
    const std::optional<char32_t> icon = fonts.FindIcon(text.substr(0, space));
    if (!icon && sprite == "unknown") throw std::invalid_argument("the picture of unknown sprites has no icon");
    if (!icon && !sprite.empty())
        LogError("There is no picture " + std::string(sprite) + ", so a plain one stands there");
    return _pictures[std::string(sprite)] =
               icon ? IconStyle{*icon, GetColor(space == text.npos ? "ink" : text.substr(space + 1))}
                    : GetPicture("unknown");
}

} // namespace vettle
