#include "Services/Session/GameConfigStateHandler.h"

#include "Platform/Backend/Session.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"

namespace vettle {

GameConfigStateHandler::GameConfigStateHandler(ICustomAppStateManager& appState, BackendClient& backend)
    : _backend(backend) {
    appState.onSessionStarted.Add<&GameConfigStateHandler::CheckConfigState>(*this);
}

void GameConfigStateHandler::CheckConfigState() {
    const LoadedConfig& now = _backend.Connection().Config();
    const std::optional<LoadedConfig> last = std::exchange(_lastGameConfig, now);
    if (last &&
        (last->baselineHash != now.baselineHash || !std::ranges::is_permutation(last->experiments, now.experiments)))
        onGameConfigWasChanged.Raise();
}

} // namespace vettle
