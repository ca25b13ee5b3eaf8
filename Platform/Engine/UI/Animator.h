// Plays the states of an animator table and moves the parts of the view that contains it. The view registers the
// reactions to their keys.
#pragma once

#include "Platform/Engine/Core/AnimatorStates.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Animator : public View, public AnimatorStates {
public:
    Animator();

    // Registers a reaction to a key: `_animator->On("OnShown", [this](int) { ... })`.
    void On(std::string operation, std::function<void(int)> call);

    Clock clock = Clock::Game;
    bool enabled = true;

protected:
    // The property "table" names the animator table. Without it, the name of the nearest surrounding view that has a
    // table is used.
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

// Completes when the state has played once, in game time. Throws `Cancelled` in the next frame after the token is
// cancelled.
Task<> PlayAndWaitAsync(Animator* animator, std::string state, int layer = 0, CancelToken token = {},
                        float normalizedTime = 0);

} // namespace vettle
