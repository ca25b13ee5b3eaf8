#include "UI/Windows/Patience.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/GameServices.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

static Duration TimeNow() { return Loop::Current().clocks.Now(Clock::Real); }

bool IsGameCovered() {
    const GameServices& services = Services();
    const EventSystem& events = services.engine.events;
    const bool isPopupInReach = events.enabled && services.popups.HasActivePopup();
    return events.HasException() || isPopupInReach || !services.curtain.HasGone();
}

Patience::Patience(Duration limit) : _left(limit), _asked(TimeNow()) {}

bool Patience::IsOver() {
    const Duration now = TimeNow(), passed = now - std::exchange(_asked, now);
    if (!IsGameCovered()) _left -= passed;
    return _left <= Duration();
}

} // namespace vettle
