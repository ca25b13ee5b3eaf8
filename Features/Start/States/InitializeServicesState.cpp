#include "Features/Start/States/InitializeServicesState.h"

#include "Features/Start/States/CheckConflictsState.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "UI/Loading/LoadingCurtain.h"

namespace vettle {

void InitializeServicesState::Start() {
    GameServices& services = Services();
    services.curtain.CancelShowLogoAnimation();
    services.all.RetainResources();
    services.states.Enter<CheckConflictsState>();
}

} // namespace vettle
