#pragma once

#include "Features/Start/States/SceneOpenings.h"
#include "Features/Start/States/StateFlow.h"
#include "Services/Scene/GameStateMachine.h"

namespace vettle {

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
