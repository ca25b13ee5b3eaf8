// The states of an animator, on layers that run side by side: which one runs, for how long, and what follows.
#pragma once

#include "Platform/Engine/Core/Animation.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/Core/Timeline.h"

namespace vettle {

struct NextState {
    std::string name;
    std::string condition = {}; // a parameter that must be set; none: always
};

struct AnimatorState : Animation {
    std::string layer = {};
    bool isLooping = false;
    std::vector<NextState> next = {}; // the first whose condition holds follows by itself
    std::string trigger = {};         // a parameter that leads here; one of the state's own name does so anyway
    bool isInStep = false;            // begins where the game's clock says: all who play it move alike
    Timeline moves = {};              // what is seen meanwhile
};

// The first state of a layer is the one it begins with. Layers are numbered in the order in which they come.
using AnimatorTable = std::vector<AnimatorState>;

// What a table does not know lasts no time and counts as over, so that no screen waits for an animation nobody made.
class AnimatorStates {
public:
    explicit AnimatorStates(std::shared_ptr<const AnimatorTable> table = {}) { SetTable(std::move(table)); }
    void SetTable(std::shared_ptr<const AnimatorTable> table);

    // By the state's name or as "Layer.State".
    bool Has(std::string_view state, int layer = 0) const;
    void Play(std::string_view state, int layer = 0, float normalizedTime = 0);
    void Advance(Duration passed); // 0 tells the keys at the very start
    void Rebind();                 // back to the first states

    int LayerCount() const { return static_cast<int>(_layers.size()); }
    std::string_view CurrentState(int layer = 0) const;
    bool IsIn(std::string_view state, int layer = 0) const;
    Duration Length(int layer = 0) const; // of the current state
    float NormalizedTime(int layer = 0) const;

    void SetTrigger(std::string_view name);            // enters the states that it leads to
    void SetBool(const std::string& name, bool isSet); // the same when it becomes true
    float Parameter(const std::string& name) const;

    float speed = 1;                           // 0 pauses
    Event<std::string_view, int> stateEntered; // by name and layer
    Event<const AnimationKey&> keyReached;

protected:
    std::function<Motion(const Timeline&)> _makeMotion; // who has something to move sets it, and then begins anew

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
    std::map<std::string, AnimatorState, std::less<>> _unknown; // what was played without being in the table
    std::vector<Layer> _layers;
    std::map<std::string, float> _parameters;
};

} // namespace vettle
