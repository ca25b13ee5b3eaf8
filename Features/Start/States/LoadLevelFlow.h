#pragma once

#include "Features/Start/States/StateFlow.h"
#include "Services/Scene/GameStateMachine.h"

namespace vettle {

class LoadLevelFlow : public LoadLevelState {
public:
    void Enter(SceneName scene) override;
    void Exit() override;

private:
    Task<> LoadSceneAsync(SceneName scene);
    Task<> OpenWorkshopAsync();
    Task<> OpenMapAsync();

    std::string _curtainSource; // of the current load
    StateFlow _flow;
};

} // namespace vettle
