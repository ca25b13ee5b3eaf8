#include "Platform/Engine/Core/AnimationLibrary.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Loop.h"

#include <nlohmann/json.hpp>

namespace vettle {

using Json = nlohmann::json;

static Animation ReadAnimation(const Json& json) {
    Animation animation{json.at("name"), Seconds(json.value("length", 0.0))};
    for (const Json& key : json.value("keys", Json::array()))
        animation.keys.push_back({Seconds(key.at(0)), key.at(1), key.size() > 2 ? key.at(2).get<int>() : 0});
    animation.pose = json.value("pose", "");
    std::ranges::stable_sort(animation.keys, {}, &AnimationKey::time);
    return animation;
}

// The value of a row is either the end value, or a list of the start and the end value.
static TimelineRow ReadRow(const Json& json) {
    TimelineRow row{Seconds(json.at(0)), Seconds(json.at(1)), json.at(2), json.at(3)};
    const Json& value = json.at(4);
    for (const Json& one : value.is_array() ? value : Json::array({value}))
        if (one.is_string())
            row.names.push_back(one);
        else
            row.numbers.push_back(one.is_boolean() ? one.get<bool>() : one.get<float>());
    if (json.size() < 6) return row;
    const std::optional<Ease> ease = FromName<Ease>(json.at(5).get<std::string>());
    if (!ease) throw std::invalid_argument("an animation names the ease " + json.at(5).dump());
    row.ease = *ease;
    return row;
}

static Timeline ReadTimeline(const Json& json) {
    Timeline rows;
    for (const Json& row : json) rows.push_back(ReadRow(row));
    return rows;
}

// The JSON is one name, or a list. An item of the list is a name, or a pair of a name and its condition.
static std::vector<NextState> ReadNext(const Json& json) {
    if (json.is_string()) return {{json}};
    std::vector<NextState> next;
    for (const Json& one : json) next.push_back(one.is_string() ? NextState{one} : NextState{one.at(0), one.at(1)});
    return next;
}

static AnimatorState ReadState(const Json& json) {
    AnimatorState state{ReadAnimation(json)};
    state.layer = json.value("layer", "");
    state.isLooping = json.value("loops", false);
    state.next = ReadNext(json.value("next", Json::array()));
    state.trigger = json.value("trigger", "");
    state.isInStep = json.value("inStep", false);
    state.moves = ReadTimeline(json.value("moves", Json::array()));
    if (!json.contains("length")) state.length = LengthOf(state.moves);
    return state;
}

// Reads each named list of rows in `json` into `tables`.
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
    ReadAll(json.value("timelines", Json::object()), &ReadRow, _timelines);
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

std::shared_ptr<const Timeline> AnimationLibrary::FindTimeline(std::string_view name) const {
    return Find<Timeline>(_timelines, name);
}

} // namespace vettle
