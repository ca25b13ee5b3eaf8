#pragma once

#include "Platform/Engine/Core/Tasks.h"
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
    Running _flow;
};

} // namespace vettle
