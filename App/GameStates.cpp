#include "App/GameStates.h"

#include "Features/Battle/BattleState.h"
#include "Features/Map/MainMap.h"
#include "Features/Start/States/AwaitInitialSessionState.h"
#include "Features/Start/States/CheckConflictsState.h"
#include "Features/Start/States/ConsentState.h"
#include "Features/Start/States/InitializeServicesState.h"
#include "Features/Start/States/LaunchState.h"
#include "Features/Start/States/LoadLevelFlow.h"
#include "Features/Start/States/ReloadState.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameLoopState.h"

namespace vettle {

static SceneOpenings CreateSceneOpenings() {
    return {{SceneName::Workshop, {.openAsync = OpenWorkshopAsync}},
            {SceneName::Map, {.openAsync = OpenMapAsync}},
            {SceneName::Battle, {.enterNextState = [] { Services().states.Enter<BattleState>(); }}}};
}

GameStates::GameStates() {
    RegisterState(std::make_unique<LaunchState>());
    RegisterState(std::make_unique<InitializeServicesState>());
    RegisterState(std::make_unique<CheckConflictsState>());
    RegisterState<LoadLevelState>(std::make_unique<LoadLevelFlow>(CreateSceneOpenings()));
    RegisterState(std::make_unique<BattleState>());
    RegisterState(std::make_unique<AwaitInitialSessionState>());
    RegisterState(std::make_unique<GameLoopState>());
    RegisterState(std::make_unique<ConsentState>());
    RegisterState(std::make_unique<ReloadState>());
}

} // namespace vettle
