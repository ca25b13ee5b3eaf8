#include "Platform/Engine/UI/LayoutFile.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/List.h"
#include "Platform/Values/SuggestNames.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using Json = nlohmann::ordered_json;

void Add(LayoutValue& value, const Json& json) {
    if (json.is_string())
        value.texts.push_back(json.get<std::string>());
    else
        value.numbers.push_back(json.is_boolean() ? json.get<bool>() : json.get<double>());
}

LayoutValue ToValue(const Json& json) {
    LayoutValue value;
    if (json.is_array())
        for (const Json& element : json) Add(value, element);
    else
        Add(value, json);
    return value;
}

} // namespace

Color LayoutValue::ToColor() const { return Stage::Current().look.GetColor(Text()); }

std::int32_t LayoutValue::ValueIn(const EnumNames& names) const {
    if (const EnumNames::Entry* const entry = names.Find(Text())) return entry->value;
    std::vector<std::string> known;
    for (const EnumNames::Entry& entry : names.entries) known.emplace_back(entry.name);
    throw std::invalid_argument(Text() + " is no " + std::string(names.type) + SuggestNames(Text(), known));
}

const LayoutValue* LayoutEntry::Find(std::string_view property) const {
    const auto found = std::ranges::find(properties, property, &LayoutProperty::name);
    return found == properties.end() ? nullptr : &found->value;
}

LayoutFile::LayoutFile(std::string json, const std::string& name) : _json(std::move(json)), _name(name) {
    try {
        const Json file = Json::parse(_json);
        for (const auto& [path, properties] : file.items()) {
            if (path == "like" && properties.is_string()) {
                _baseName = properties.get<std::string>();
                continue;
            }
            LayoutEntry& entry = _entries.emplace_back(LayoutEntry{path, {}});
            for (const auto& [property, value] : properties.items()) {
                entry.properties.push_back({property, ToValue(value)});
                _ownProperties.insert(path + "/" + property);
            }
        }
    } catch (const Json::exception& error) {
        throw std::runtime_error("Content/Layouts/" + name + ".json: " + error.what());
    }
}

void LayoutFile::Extend(std::shared_ptr<const LayoutFile> base) {
    std::vector<LayoutEntry> changes = std::exchange(_entries, base->_entries);
    for (LayoutEntry& change : changes) {
        const auto entry = std::ranges::find(_entries, change.path, &LayoutEntry::path);
        if (entry == _entries.end()) {
            _entries.push_back(std::move(change));
            continue;
        }
        for (LayoutProperty& property : change.properties) {
            const auto known = std::ranges::find(entry->properties, property.name, &LayoutProperty::name);
            if (known == entry->properties.end())
                entry->properties.push_back(std::move(property));
            else
                *known = std::move(property);
        }
    }
    _base = std::move(base);
}

std::string LayoutFile::DescribePosition(const std::string& path, std::string_view property) const {
    const auto isOwn = [&](const std::string& said) {
        return property.empty() ? said.starts_with(path + "/") : said == path + "/" + std::string(property);
    };
    if (_base && std::ranges::none_of(_ownProperties, isOwn)) return _base->DescribePosition(path, property);
    const int line = LineOf(_json, property.empty() ? path : path + "/" + std::string(property));
    return "Content/Layouts/" + _name + ".json:" + std::to_string(line) + (path.empty() ? "" : ", ") + path;
}

const LayoutEntry* LayoutFile::Find(std::string_view path) const {
    const auto found = std::ranges::find(_entries, path, &LayoutEntry::path);
    return found == _entries.end() ? nullptr : &*found;
}

std::shared_ptr<const LayoutFile> Layouts::Get(std::string_view view) {
    if (const auto known = _files.find(view); known != _files.end()) return known->second;
    const std::string name(view);
    const std::filesystem::path file = GameFile("Content/Layouts") / (name + ".json");
    if (!std::filesystem::exists(file)) return _files[name] = nullptr;
    Set(name, ReadGameFile("Content/Layouts/" + name + ".json"));
    return _files[name];
}

void Layouts::Set(const std::string& view, const std::string& json) {
    const auto layout = std::make_shared<LayoutFile>(json, view);
    _files[view] = nullptr; // ends the recursion if layouts refer to each other in a circle
    if (!layout->BaseName().empty()) {
        if (const auto base = Get(layout->BaseName()))
            layout->Extend(base);
        else
            LogError("Content/Layouts/" + view + ".json: there is no layout " + layout->BaseName() +
                     ", which is named by \"like\"");
    }
    _files[view] = layout;
}

LayoutScope Layouts::Outermost() { return LayoutScope(Get("Parts")); }

LayoutScope LayoutScope::Below(std::string_view child) const {
    LayoutScope below = *this;
    below._name = child;
    for (Level& level : below._levels) level.path += (level.path.empty() ? "" : "/") + below._name;
    return below;
}

void LayoutScope::Add(std::shared_ptr<const LayoutFile> own) {
    if (own) _levels.push_back({std::move(own), {}});
}

std::vector<const LayoutEntry*> LayoutScope::Entries() const {
    std::vector<const LayoutEntry*> entries;
    for (const Level& level : _levels) entries.push_back(level.file->Find(level.path));
    if (_defaults && !_name.empty()) entries.push_back(_defaults->Find(_name));
    std::erase(entries, nullptr);
    return entries;
}

std::string LayoutScope::DescribePosition(std::string_view property) const {
    for (const Level& level : _levels)
        if (const LayoutEntry* const entry = level.file->Find(level.path); entry && entry->Find(property))
            return level.file->DescribePosition(level.path, property);
    return _defaults ? _defaults->DescribePosition(_name, property) : std::string();
}

void LayoutScope::Take(const std::string& property, const std::function<void(const LayoutValue&)>& take) const {
    const LayoutValue* const value = Find(property);
    if (!value) return;
    try {
        take(*value);
    } catch (const std::exception& problem) {
        LogError(DescribePosition(property) + ": " + problem.what());
    }
}

const LayoutValue* LayoutScope::Find(std::string_view property) const {
    for (const LayoutEntry* entry : Entries())
        if (const LayoutValue* const value = entry->Find(property)) return value;
    return nullptr;
}

// "anchor" and "style" come first, since the other properties refine them, even if they come from another layout.
std::vector<LayoutProperty> LayoutScope::Properties() const {
    const auto isRefined = [](const LayoutProperty& property) {
        return property.name == "anchor" || property.name == "style";
    };
    std::vector<LayoutProperty> properties;
    for (const LayoutEntry* entry : Entries())
        for (const LayoutProperty& property : entry->properties)
            if (!HasItem(properties, property.name, &LayoutProperty::name))
                properties.insert(isRefined(property) ? properties.begin() : properties.end(), property);
    return properties;
}

} // namespace vettle
