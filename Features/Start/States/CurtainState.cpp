#include "Features/Start/States/CurtainState.h"

#include "Services/GameServices.h"
#include "UI/Loading/LoadingCurtain.h"

namespace vettle {

void CurtainState::Enter() {
    Services().curtain.Show(_name);
    try {
        Start();
    } catch (const std::exception&) {
        HandleStateFailure(std::current_exception());
    }
}

void CurtainState::Exit() {
    _flow.End();
    Stop();
    LiftCurtain();
}

void CurtainState::LiftCurtain() const { Services().curtain.Hide(_name); }

} // namespace vettle
