#include "Platform/Engine/Core/AnimationLibrary.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/Render/GameFiles.h"

#include <nlohmann/json.hpp>

namespace vettle {

using Json = nlohmann::json;

static Animation ReadAnimation(const Json& json) {
    Animation animation{json.at("name"), Seconds(json.value("length", 0.0))};
    for (const Json& key : json.value("keys", Json::array()))
        animation.keys.push_back({Seconds(key.at(0)), key.at(1), key.size() > 2 ? key.at(2).get<int>() : 0});
    std::ranges::stable_sort(animation.keys, {}, &AnimationKey::time);
    return animation;
}

static AnimatorState ReadState(const Json& json) {
    return {ReadAnimation(json),    json.value("layer", ""),   json.value("loops", false),
            json.value("next", ""), json.value("trigger", ""), json.value("inStep", false)};
}

// Of each name, all rows that `read` understands.
template <class Row>
static void ReadAll(const Json& json, Row (*read)(const Json&),
                    std::map<std::string, std::shared_ptr<const std::vector<Row>>, std::less<>>& tables) {
    for (const auto& [name, rows] : json.items()) {
        auto table = std::make_shared<std::vector<Row>>();
        for (const Json& row : rows) table->push_back(read(row));
        tables[name] = std::move(table);
    }
}

AnimationLibrary::AnimationLibrary(const std::string& text) {
    const Json json = Json::parse(text);
    ReadAll(json.value("animators", Json::object()), &ReadState, _animators);
    ReadAll(json.value("skeletons", Json::object()), &ReadAnimation, _skeletons);
}

const AnimationLibrary& AnimationLibrary::Current() {
    auto& library = Loop::Current().animations;
    if (!library) library = std::make_shared<AnimationLibrary>(ReadGameFolder("Content/Animations"));
    return *library;
}

template <class Table> static std::shared_ptr<const Table> Find(const auto& tables, std::string_view name) {
    const auto table = tables.find(name);
    return table == tables.end() ? std::make_shared<Table>() : table->second;
}

std::shared_ptr<const AnimatorTable> AnimationLibrary::Animator(std::string_view name) const {
    return Find<AnimatorTable>(_animators, name);
}

std::shared_ptr<const std::vector<Animation>> AnimationLibrary::Skeleton(std::string_view name) const {
    return Find<std::vector<Animation>>(_skeletons, name);
}

} // namespace vettle
