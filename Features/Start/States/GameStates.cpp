#include "Features/Start/States/GameStates.h"

#include "Features/Start/States/AwaitInitialSessionState.h"
#include "Features/Start/States/BattleState.h"
#include "Features/Start/States/CheckConflictsState.h"
#include "Features/Start/States/ConsentState.h"
#include "Features/Start/States/GameLoopState.h"
#include "Features/Start/States/InitializeServicesState.h"
#include "Features/Start/States/LaunchState.h"
#include "Features/Start/States/LoadLevelFlow.h"
#include "Features/Start/States/ReloadState.h"

namespace vettle {

GameStates::GameStates() {
    RegisterState(std::make_unique<LaunchState>());
    RegisterState(std::make_unique<InitializeServicesState>());
    RegisterState(std::make_unique<CheckConflictsState>());
    RegisterState<LoadLevelState>(std::make_unique<LoadLevelFlow>());
    RegisterState(std::make_unique<BattleState>());
    RegisterState(std::make_unique<AwaitInitialSessionState>());
    RegisterState(std::make_unique<GameLoopState>());
    RegisterState(std::make_unique<ConsentState>());
    RegisterState(std::make_unique<ReloadState>());
}

} // namespace vettle
