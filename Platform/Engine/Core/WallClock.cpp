#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

LocalTime WallClock::ToLocal(UtcTime time) const { return LocalTime(time.time_since_epoch() + OffsetAt(time)); }

UtcTime WallClock::ToUtc(LocalTime time) const {
    const UtcTime near(time.time_since_epoch()); // at most a day off, which only matters around a change of the offset
    return near - OffsetAt(near - OffsetAt(near));
}

std::chrono::seconds SystemClock::OffsetAt(UtcTime time) const {
    const std::time_t seconds = std::chrono::floor<std::chrono::seconds>(time).time_since_epoch().count();
    std::tm local{};
    return std::chrono::seconds(localtime_r(&seconds, &local) ? local.tm_gmtoff : 0);
}

void SetClock::Set(UtcTime now) { _start = now - RealNow(); }
UtcTime SetClock::UtcNow() const { return _start + RealNow(); }

} // namespace vettle
