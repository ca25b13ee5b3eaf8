#pragma once

#include "Features/Start/States/CurtainState.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Scene/Timer.h"

namespace vettle {

// Downloads missing content, and loads everything that the game needs from now on.
class LaunchState : public CurtainState {
public:
    LaunchState() : CurtainState("LaunchState") {}

private:
    void Start() override;
    void Stop() override;

    Task<> LaunchPipelineAsync();
    Task<bool> TryLoadRemoteDependenciesAsync();
    Task<> OpenAdditionalDataRequireAsync(int megabytes);
    Task<bool> TryLoadResourcesAsync(std::vector<std::string> names);
    Task<> PreInitializationAsync();
    void ShowProgressOf(int megabytes, bool isWarning);

    Latest _phrases;
    bool _wasShowingAdditionalDataRequirePopup = false; // shown at most once in each run
};

} // namespace vettle
