#pragma once

#include "Features/Start/States/StateFlow.h"
#include "Services/Scene/GameStateMachine.h"

namespace vettle {

// How the view of a loaded scene opens, and which state follows. The table for all scenes is in App/GameStates.cpp.
struct SceneOpening {
    Task<> (*openAsync)() = nullptr;    // runs behind the curtain
    void (*enterNextState)() = nullptr; // enters the next state; null: the game loop
};
using SceneOpenings = std::map<SceneName, SceneOpening>;

class LoadLevelFlow : public LoadLevelState {
public:
    explicit LoadLevelFlow(SceneOpenings openings) : _openings(std::move(openings)) {}

    void Enter(SceneName scene) override;
    void Exit() override;

private:
    Task<> LoadSceneAsync(SceneName scene);

    const SceneOpenings _openings;
    std::string _curtainSource; // of the current load
    StateFlow _flow;
};

} // namespace vettle
