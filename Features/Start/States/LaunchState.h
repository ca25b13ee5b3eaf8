#pragma once

#include "Features/Start/States/CurtainState.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Scene/Timer.h"

namespace vettle {

// Downloads what is missing and gets everything ready that the game needs from now on.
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
    bool _wasShowingAdditionalDataRequirePopup = false; // once is enough until the game is closed
};

} // namespace vettle
