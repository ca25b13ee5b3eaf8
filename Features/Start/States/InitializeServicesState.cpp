#include "Features/Start/States/InitializeServicesState.h"

#include "Architecture/GameServices.h"
#include "Architecture/States/GameStateMachine.h"
#include "Features/Start/LoadingCurtain.h"
#include "Features/Start/States/CheckConflictsState.h"

namespace vettle {

void InitializeServicesState::Start() {
    GameServices& services = Services();
    services.curtain.CancelShowLogoAnimation();
    services.all.RetainResources();
    services.states.Enter<CheckConflictsState>();
}

} // namespace vettle
