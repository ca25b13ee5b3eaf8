#include "Features/LiveEvents/EventWatch.h"

#include "Platform/Backend/Session.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {

void EventWatch::OnUpdate() {
    const bool isKnown = Services().backend.Connection().IsConnected(); // not between two sessions
    if (!_onEnded || !isKnown || _isOn()) return;
    std::exchange(_onEnded, nullptr)();
}

void ShowEventNotAvailableError() { ShowErrorPopup({}, Translate("feature_error_popup_event_not_available")); }

} // namespace vettle
