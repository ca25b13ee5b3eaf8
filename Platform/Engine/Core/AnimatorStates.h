// The state machine of an animator. Its layers run side by side, each with one current state.
#pragma once

#include "Platform/Engine/Core/Animation.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/Core/Timeline.h"

namespace vettle {

struct NextState {
    std::string name;
    std::string condition = {}; // a parameter that must be set; empty: always
};

struct AnimatorState : Animation {
    std::string layer = {};
    bool isLooping = false;
    std::vector<NextState> next = {}; // the first one whose condition holds follows when this state ends
    std::string trigger = {};         // the parameter that enters this state; empty: the state's own name
    // Starts at the position of the game's clock, so that all objects in this state move in step.
    bool isInStep = false;
    Timeline moves = {}; // the movement during the state
};

// The first state of a layer is its initial state. Layers are numbered in the order in which the table names them.
using AnimatorTable = std::vector<AnimatorState>;

// A state that is not in the table has no length and counts as finished, so that no screen waits for a missing
// animation.
class AnimatorStates {
public:
    explicit AnimatorStates(std::shared_ptr<const AnimatorTable> table = {}) { SetTable(std::move(table)); }
    void SetTable(std::shared_ptr<const AnimatorTable> table);

    // `state` is the state's name or "Layer.State".
    bool Has(std::string_view state, int layer = 0) const;
    void Play(std::string_view state, int layer = 0, float normalizedTime = 0);
    void Advance(Duration passed); // a time of 0 reports the keys at the very start
    void Rebind();                 // returns all layers to their first state and clears the parameters

    int LayerCount() const { return static_cast<int>(_layers.size()); }
    std::string_view CurrentState(int layer = 0) const;
    bool IsIn(std::string_view state, int layer = 0) const;
    Duration Length(int layer = 0) const; // of the current state
    float NormalizedTime(int layer = 0) const;

    void SetTrigger(std::string_view name);            // enters each state that has this trigger
    void SetBool(const std::string& name, bool isSet); // does the same when the parameter becomes true
    float Parameter(const std::string& name) const;

    float speed = 1;                           // 0 pauses
    Event<std::string_view, int> stateEntered; // name and layer
    Event<const AnimationKey&> keyReached;

protected:
    // A subclass that can move parts sets this and then calls `Rebind`.
    std::function<Motion(const Timeline&)> _makeMotion;

private:
    struct Layer {
        std::string name;
        const AnimatorState* first;
        const AnimatorState* state;
        Playhead playhead = {};
        std::optional<Motion> motion = {};
        std::optional<Duration> shown = {};
    };

    const AnimatorState* Find(std::string_view state, int layer) const;
    void Enter(int layer, const AnimatorState& state, Duration at = {});
    void Advance(int layer, Duration passed);
    static void Show(Layer& layer);
    const AnimatorState* Next(const AnimatorState& state, int layer) const;
    const Layer* LayerAt(int index) const;

    std::shared_ptr<const AnimatorTable> _table;
    std::map<std::string, AnimatorState, std::less<>> _unknown; // states that were played without being in the table
    std::vector<Layer> _layers;
    std::map<std::string, float> _parameters;
};

} // namespace vettle
