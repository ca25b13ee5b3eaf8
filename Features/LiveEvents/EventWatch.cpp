#include "Features/LiveEvents/EventWatch.h"

#include "Platform/Backend/Session.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

void EventWatch::OnUpdate() {
    // between two sessions, the state of events is unknown
    const bool isKnown = Services().backend.Connection().IsConnected();
    if (!_onEnded || !isKnown || _isOn()) return;
    std::exchange(_onEnded, nullptr)();
}

void ShowEventNotAvailableError() { ShowEndMessage(SubjectOfEvent({})); }

} // namespace vettle
