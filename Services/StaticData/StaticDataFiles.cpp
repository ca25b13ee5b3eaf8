#include "Services/StaticData/StaticDataFiles.h"

#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"

namespace vettle {

const void* StaticDataFiles::Load(const ValueType& type) {
    if (const auto loaded = _loaded.find(&type); loaded != _loaded.end()) return loaded->second.get();
    const std::string name = NameOf(type.second ? *type.second : type);
    const std::string file = "Content/Data/" + name + ".json";
    const std::string json = _read(file);
    AnyValue value = type.make();
    try {
        ReadJson(type, json, value.get(), this);
    } catch (const JsonValueError& problem) {
        throw std::runtime_error(file + ":" + std::to_string(LineOf(json, problem.path)) + ", " + problem.what());
    } catch (const UnknownRecord& problem) {
        const std::vector<JsonPlace> places = ReadJsonPlaces(json);
        const auto place = std::ranges::find(places, problem.name, &JsonPlace::text);
        if (place == places.end()) throw;
        throw std::runtime_error(Format("{0}:{1}, {2}: {3}", file, place->line, place->path, problem.what()));
    } catch (const std::exception& problem) {
        throw std::runtime_error(file + ": " + problem.what());
    }
    return _loaded.emplace(&type, std::move(value)).first->second.get();
}

const void* StaticDataFiles::FindRow(std::type_index type, const ConfigKey& key) const {
    const auto finder = _finders.find(type);
    return finder == _finders.end() ? nullptr : finder->second(const_cast<StaticDataFiles&>(*this), Text(key.text));
}

} // namespace vettle
