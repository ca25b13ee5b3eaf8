#include "UI/Windows/Patience.h"

#include "Platform/Engine/Core/Loop.h"
#include "UI/Windows/Foreground.h"

namespace vettle {

static Duration TimeNow() { return Loop::Current().clocks.Now(Clock::Real); }

Patience::Patience(Duration limit) : _left(limit), _lastCheck(TimeNow()) {}

bool Patience::IsOver() {
    const Duration now = TimeNow(), passed = now - std::exchange(_lastCheck, now);
    if (!Foreground::Now().IsCovered()) _left -= passed;
    return _left <= Duration();
}

} // namespace vettle
