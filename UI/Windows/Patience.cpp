#include "UI/Windows/Patience.h"

#include "UI/Windows/Foreground.h"

namespace vettle {

Patience::Patience(Duration limit) : _left(limit), _lastCheck(RealNow()) {}

bool Patience::IsOver() {
    const Duration now = RealNow(), passed = now - std::exchange(_lastCheck, now);
    if (!Foreground::Now().IsCovered()) _left -= passed;
    return _left <= Duration();
}

} // namespace vettle
