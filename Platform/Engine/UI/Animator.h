// Plays the states of an animator table for the view that it is a part of, and moves that view's parts as they say.
// What happens at their keys, the view says.
#pragma once

#include "Platform/Engine/Core/AnimatorStates.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Animator : public View, public AnimatorStates {
public:
    Animator();

    // Of a key's name: `_animator->On("OnShown", [this](int) { ... })`.
    void On(std::string operation, std::function<void(int)> call);

    Clock clock = Clock::Game;
    bool enabled = true;

protected:
    // "table" names it in the animation library. Without that it is the one named like the nearest view around it.
    bool Set(const LayoutProperty& property) override;
    void OnBuilt() override;

private:
    void OnCreated() override;
    void OnEnabled() override { Rebind(); }
    void OnUpdate() override;
    void OnKey(const AnimationKey& key);

    std::string _tableName;
    std::multimap<std::string, std::function<void(int)>> _operations;
};

// Until the state has played once, in game time. The token is tested before each frame.
Task<> PlayAndWaitAsync(Animator* animator, std::string state, int layer = 0, CancelToken token = {},
                        float normalizedTime = 0);

} // namespace vettle
