#include "Features/Start/States/CurtainState.h"

#include "Features/Start/LoadingCurtain.h"
#include "Services/GameServices.h"

namespace vettle {

void CurtainState::Enter() {
    Services().curtain.Show(_name);
    Start();
}

void CurtainState::Exit() {
    _flow.End();
    Stop();
    LiftCurtain();
}

void CurtainState::LiftCurtain() const { Services().curtain.Hide(_name); }

} // namespace vettle
