#include "Platform/Engine/Core/AnimatorStates.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Values/List.h"

namespace vettle {

void AnimatorStates::SetTable(std::shared_ptr<const AnimatorTable> table) {
    _table = table ? std::move(table) : std::make_shared<AnimatorTable>();
    _layers.clear();
    for (const AnimatorState& state : *_table)
        if (!HasItem(_layers, state.layer, &Layer::name)) _layers.push_back({state.layer, &state, nullptr});
    if (_layers.empty()) _layers.push_back({{}, nullptr, nullptr});
    Rebind();
}

const AnimatorStates::Layer* AnimatorStates::LayerAt(int index) const {
    return index >= 0 && index < LayerCount() ? &_layers[static_cast<std::size_t>(index)] : nullptr;
}

const AnimatorState* AnimatorStates::Find(std::string_view name, int layer) const {
    const Layer* place = LayerAt(layer);
    const auto found = std::ranges::find_if(*_table, [&](const AnimatorState& state) {
        return place && state.layer == place->name && (state.name == name || state.layer + "." + state.name == name);
    });
    return found == _table->end() ? nullptr : &*found;
}

bool AnimatorStates::Has(std::string_view state, int layer) const { return Find(state, layer) != nullptr; }

void AnimatorStates::Play(std::string_view name, int layer, float normalizedTime) {
    if (!LayerAt(layer)) return;
    const AnimatorState* state = Find(name, layer);
    if (!state)
        state = &_unknown.try_emplace(std::string(name), AnimatorState{{.name = std::string(name)}}).first->second;
    Enter(layer, *state, state->length * static_cast<double>(normalizedTime));
}

void AnimatorStates::Enter(int index, const AnimatorState& state, Duration at) {
    Layer& layer = _layers[static_cast<std::size_t>(index)];
    layer.state = &state;
    if (state.isInStep && state.length > Duration()) at = Loop::Current().clocks.Now() % state.length;
    layer.playhead.Start(state, at);
    layer.motion.reset();
    if (_makeMotion && !state.moves.empty()) layer.motion = _makeMotion(state.moves);
    layer.shown.reset();
    Show(layer);
    stateEntered.Raise(state.name, index);
}

void AnimatorStates::Advance(Duration passed) {
    for (int layer = 0; layer < LayerCount(); ++layer) Advance(layer, passed * static_cast<double>(speed));
}

void AnimatorStates::Advance(int index, Duration passed) {
    Layer& layer = _layers[static_cast<std::size_t>(index)];
    std::optional<Duration> left = passed;
    for (std::size_t entered = 0; left && entered <= _table->size();) {
        left = layer.playhead.Advance(*left, [this](const AnimationKey& key) { keyReached.Raise(key); });
        Show(layer);
        if (!left) return;
        if (layer.state->length > Duration())
            // `entered` counts the states without length in a row, so that they can't follow each other forever
            entered = 0;
        else
            ++entered;
        if (layer.state->isLooping) {
            layer.playhead.Start(*layer.state);
            Show(layer);
        } else if (const AnimatorState* next = Next(*layer.state, index))
            Enter(index, *next);
        else
            return;
    }
}

// Does nothing while the time stands still, so that other code can move the same parts.
void AnimatorStates::Show(Layer& layer) {
    const Duration time = layer.playhead.Time();
    if (!layer.motion || std::exchange(layer.shown, time) == time) return;
    const Duration length = layer.motion->Length();
    layer.motion->ShowAt(time < length ? static_cast<double>(time.count()) / static_cast<double>(length.count()) : 1);
}

const AnimatorState* AnimatorStates::Next(const AnimatorState& state, int layer) const {
    const auto next = std::ranges::find_if(
        state.next, [this](const NextState& one) { return one.condition.empty() || Parameter(one.condition) != 0; });
    return next == state.next.end() ? nullptr : Find(next->name, layer);
}

void AnimatorStates::Rebind() {
    _parameters.clear();
    for (int layer = 0; layer < LayerCount(); ++layer) {
        const AnimatorState* first = LayerAt(layer)->first;
        if (first) Enter(layer, *first);
    }
}

std::string_view AnimatorStates::CurrentState(int index) const {
    const Layer* layer = LayerAt(index);
    return layer && layer->state ? std::string_view(layer->state->name) : "";
}

bool AnimatorStates::IsIn(std::string_view state, int layer) const {
    return !Has(state, layer) || LayerAt(layer)->state == Find(state, layer);
}

Duration AnimatorStates::Length(int index) const {
    const Layer* layer = LayerAt(index);
    return layer && layer->state ? layer->state->length : Duration();
}

float AnimatorStates::NormalizedTime(int index) const {
    const Duration length = Length(index);
    return length > Duration() ? ToSeconds(LayerAt(index)->playhead.Time()) / ToSeconds(length) : 1;
}

void AnimatorStates::SetTrigger(std::string_view name) {
    for (int layer = 0; layer < LayerCount(); ++layer) {
        const auto next = std::ranges::find_if(*_table, [&](const AnimatorState& state) {
            return state.layer == LayerAt(layer)->name && name == (state.trigger.empty() ? state.name : state.trigger);
        });
        if (next != _table->end()) Enter(layer, *next);
    }
}

void AnimatorStates::SetBool(const std::string& name, bool isSet) {
    const bool wasSet = std::exchange(_parameters[name], isSet) != 0;
    if (isSet && !wasSet) SetTrigger(name);
}

float AnimatorStates::Parameter(const std::string& name) const {
    const auto parameter = _parameters.find(name);
    return parameter == _parameters.end() ? 0 : parameter->second;
}

} // namespace vettle
